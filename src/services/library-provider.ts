import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { type User, studentOf } from '../core/session';
import { UrlProvider } from '../core/url-provider';

/** A book that was lent to the user, or to a parent's child. */
export interface BookIssue {
  id: string | number;
  book_name: string;
  student_name: string;
  isbn: string;
  subject: string;
  author: string;
  issue_date: string;
  due_date?: string | null;
  fine_per_day: string | number;
  late_days: string | number;
  book_fine: string | number;
  /** Exactly "yes" once it is back. */
  returned: string;
}

export interface IssuedBooks extends ApiResponse {
  borrow_book_details?: BookIssue[];
}

/** A title of the institute's catalogue. */
export interface BookRecord {
  title: string;
  isbn: string;
  publisher: string;
  author_name: string;
  subject: string;
  edition: string;
  copy: string | number;
  copy_available: string | number;
}

export interface BookList extends ApiResponse {
  book_list?: BookRecord[];
}

/** Requests about the institute's books. */
@Service()
export class LibraryProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getLibraryData(studentId: string, token: string) {
    return this.requests.get(this.url.getStuLibraryUrl<IssuedBooks>(studentId), { token });
  }

  getEmployeeLibraryData(userId: string, token: string) {
    return this.requests.get(this.url.getEmpLibraryUrl<IssuedBooks>(userId), { token });
  }

  getBookData(userId: string, token: string) {
    return this.requests.get(this.url.getBookListUrl<BookList>(userId), { token });
  }

  /** The books that were lent to the user; a parent sees those of the active child. */
  getIssuedBooks(user: User) {
    return user.user_type === 'Employee'
      ? this.getEmployeeLibraryData(user.uniqueid, user.access_token)
      : this.getLibraryData(studentOf(user), user.access_token);
  }
}
