/*
 * Reports the books with their free copies and the loans with their fines, without changing a
 * record. The two calls for readers differ in whose id picks the person and meet in borrowedBy,
 * while getBorrowDetails lists the loans of everybody. Empty results are answered with status
 * '400' and a message instead of being thrown as Refused.
 */
import { answers } from '../answers.ts';
import type { Institute } from '../model/institute.ts';
import { copiesLeft, makeBooks, makeLoans } from '../model/library.ts';
import type { Person } from '../model/people.ts';

/** One catalogue with its loans, for readers and for the office. */
export default answers({
  getStuLibraryUrl: ({ institute, ids }) => borrowedBy(institute, institute.person(ids.student)),

  getEmpLibraryUrl: ({ institute, ids }) => borrowedBy(institute, institute.person(ids.user)),

  getBookListUrl({ institute }) {
    const books = institute.records(makeBooks);
    const book_list = books.map((book) => ({
      title: book.title,
      isbn: book.isbn,
      publisher: book.publisher,
      author_name: book.author,
      subject: book.subject,
      edition: book.edition,
      copy: book.copies,
      copy_available: copiesLeft(institute, book),
    }));
    if (book_list.length) return { book_list };
    // The empty book_list goes along, so a client finds the key either way.
    return { status: '400', message: 'The library has no books yet.', book_list };
  },

  getBorrowDetails({ institute }) {
    const loans = institute.records(makeLoans);
    if (!loans.length) return { status: '400', message: 'No books are borrowed.' };
    return {
      book_borrowed_details: loans.map((loan) => ({
        id: String(loan.id),
        book_name: loan.book.title,
        borrowed_user_name: loan.borrower.fullName,
        user_type: loan.borrower.role,
        subject: loan.book.subject,
        issue_date: loan.issuedOn,
        due_date: loan.dueOn,
        returned: loan.isReturned ? 'yes' : 'no',
      })),
    };
  },
});

function borrowedBy(institute: Institute, reader: Person) {
  // Returned loans stay in the list and are told apart by the returned field.
  const loans = institute.records(makeLoans).filter(({ borrower }) => borrower === reader);
  if (!loans.length) return { status: '400', message: 'No books are borrowed.' };
  // The fine is worked out on each call: 2 a day and 3 late days make 6, and no late days make 0.
  return {
    borrow_book_details: loans.map(({ id, book, ...loan }) => ({
      id,
      book_name: book.title,
      student_name: loan.borrower.fullName,
      isbn: book.isbn,
      subject: book.subject,
      author: book.author,
      issue_date: loan.issuedOn,
      due_date: loan.dueOn,
      fine_per_day: loan.finePerDay,
      late_days: loan.lateDays,
      book_fine: loan.finePerDay * loan.lateDays,
      returned: loan.isReturned ? 'yes' : 'no',
    })),
  };
}
