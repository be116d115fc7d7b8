import { Service, inject } from '@angular/core';
import { Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

/** Requests about quizzes. No screen makes any yet, so what they carry is left to the caller. */
@Service()
export class QuizProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getQuizFieldTupe(bearer: string) {
    const headers = { 'Content-Type': 'application/json' };
    return this.requests.get(this.url.quizFieldTypeUrl(), { bearer, headers });
  }

  createQuizQuestion(request: object, bearer: string) {
    return this.requests.post(this.url.createQuizQuestionsUrl(), request, { bearer });
  }

  createQuiz(request: object, bearer: string) {
    return this.requests.post(this.url.createQuizUrl(), request, { bearer });
  }

  editQuizAnswer(request: object, bearer: string) {
    return this.requests.post(this.url.editQuizAnswerUrl(), request, { bearer });
  }

  quizConfigration(request: object, bearer: string) {
    return this.requests.post(this.url.quizConfigrationUrl(), request, { bearer });
  }

  quizAnsweredList(request: object, bearer: string) {
    return this.requests.post(this.url.quizAnsweredListUrl(), request, { bearer });
  }

  quizList(request: object, bearer: string) {
    return this.requests.post(this.url.quizListUrl(), request, { bearer });
  }

  quizSubjectList(request: object, bearer: string) {
    return this.requests.post(this.url.quizSubjectListUrl(), request, { bearer });
  }

  quizStudentList(request: object, bearer: string) {
    return this.requests.post(this.url.quizStudentListUrl(), request, { bearer });
  }

  quizAssignedList(request: object, bearer: string) {
    return this.requests.post(this.url.quizAssignedListUrl(), request, { bearer });
  }

  quizBatchList(request: object, bearer: string) {
    return this.requests.post(this.url.quizBatchListUrl(), request, { bearer });
  }

  assignQuizFormTostudent(request: object, bearer: string) {
    return this.requests.post(this.url.assignQuizFormTostudentUrl(), request, { bearer });
  }

  quizAccessType(request: object, bearer: string) {
    return this.requests.post(this.url.quizAccessTypeUrl(), request, { bearer });
  }
}
