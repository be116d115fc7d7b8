/*
 * Founds the library's books from a fixed catalogue and a set of loans that refer to them, then
 * works out how many copies are left. Books are picked by their position in the catalogue and
 * matched later by object identity, so loans and callers must share the list kept by
 * `institute.records`. Due dates are counted from the day the loans are made.
 */
import { day } from './dates.ts';
import type { Institute } from './institute.ts';
import type { Employee, Student } from './people.ts';
import { Random } from './random.ts';

export interface Book {
  isbn: string;
  title: string;
  author: string;
  publisher: string;
  subject: string;
  edition: string;
  /**
   * All that the library owns, those lent out included.
   */
  copies: number;
}

export interface Loan {
  id: number;
  book: Book;
  borrower: Student | Employee;
  issuedOn: string;
  dueOn: string;
  isReturned: boolean;
  /** Rupees for each day late; those of a late return stay due. */
  finePerDay: number;
  /**
   * Worked out once, when the loan is made; it does not grow by itself as days pass.
   */
  lateDays: number;
}

// prettier-ignore
const catalogue: [title: string, author: string, publisher: string, subject: string][] = [
  ['Malgudi Days', 'R. K. Narayan', 'Indian Thought Publications', 'English'],
  ['Wings of Fire', 'A. P. J. Abdul Kalam', 'Universities Press', 'Science'],
  ['The Discovery of India', 'Jawaharlal Nehru', 'Penguin', 'Social Studies'],
  ['Panchatantra', 'Vishnu Sharma', 'Rupa', 'Stories and Rhymes'],
  ['The Jungle Book', 'Rudyard Kipling', 'Macmillan', 'English'],
  ['Gitanjali', 'Rabindranath Tagore', 'Macmillan', 'English'],
  ['The Room on the Roof', 'Ruskin Bond', 'Penguin', 'English'],
  ['Concepts of Physics', 'H. C. Verma', 'Bharati Bhawan', 'Science'],
  ['Mathematics for Class 8', 'R. D. Sharma', 'Dhanpat Rai', 'Mathematics'],
  ['Mathematics for Class 10', 'R. D. Sharma', 'Dhanpat Rai', 'Mathematics'],
  ['Kannada Vyakarana', 'T. N. Srikantaiah', 'Geetha Book House', 'Kannada'],
  ['Godaan', 'Munshi Premchand', 'Saraswati Press', 'Hindi'],
  ['Around the World in Eighty Days', 'Jules Verne', 'Wordsworth', 'English'],
  ['A Brief History of Time', 'Stephen Hawking', 'Bantam', 'Science'],
  ['The Man Who Knew Infinity', 'Robert Kanigel', 'Abacus', 'Mathematics'],
  ['Atlas of India', 'Survey of India', 'Oxford University Press', 'Social Studies'],
  ['Computing for Beginners', 'Anita Goel', 'Pearson', 'Computer Science'],
  ['The Joy of Drawing', 'Gerhard Gollwitzer', 'Sterling', 'Art'],
];

/**
 * Numbers derive from the position: the second book gets 10007919 after the prefix, hence
 * "9788110007919". Editions cycle from 1 to 4 and copies from 2 to 6.
 */
export const makeBooks = (): Book[] =>
  catalogue.map(([title, author, publisher, subject], index) => ({
    isbn: `97881${String(10_000_000 + index * 7_919).slice(0, 8)}`,
    title,
    author,
    publisher,
    subject,
    edition: `${1 + (index % 4)}`,
    copies: 2 + (index % 5),
  }));

export function makeLoans(institute: Institute): Loan[] {
  const books = institute.records(makeBooks);
  const random = new Random('library');
  const loans: Loan[] = [];
  // `due` is in days from today, and a loan lasts 14 days. With -3 the book was issued 17 days
  // ago, was due 3 days ago and has 3 late days; zero or more gives none.
  const lend = (borrower: Loan['borrower'], place: number, due: number, isReturned = false) => {
    const lateDays = Math.max(0, -due);
    loans.push({
      id: loans.length + 1,
      book: books[place],
      borrower,
      issuedOn: day(due - 14),
      dueOn: day(due),
      isReturned,
      finePerDay: 2,
      lateDays,
    });
  };
  // One due tomorrow, one overdue, one that came back late, and one in time.
  const student = institute.student('student');
  // Each row is the place in the catalogue, the due day and, for a returned book, a 1. A missing
  // third value becomes false.
  for (const [place, due, isBack] of [
    [0, 1],
    [7, -3],
    [4, -9, 1],
    [2, 0, 1],
  ]) {
    lend(student, place, due, !!isBack);
  }
  lend(institute.student('brother'), 17, 4);
  lend(institute.employee('employee'), 14, 6);
  lend(institute.employee('employee'), 9, -20, true);
  // The student is skipped, so that the four loans above stay their only ones. Up to twelve others
  // get one open loan each, some overdue. The bound 17 is the last place in the catalogue and has
  // to follow its length.
  for (const reader of random.shuffle(institute.students).slice(0, 12)) {
    if (reader !== student) lend(reader, random.between(0, 17), random.between(-6, 12));
  }
  return loans;
}

/** Copies that nobody has at the moment. */
export function copiesLeft(institute: Institute, book: Book) {
  // A book from a fresh `makeBooks()` call would match no loan here.
  const lent = institute
    .records(makeLoans)
    .filter((loan) => loan.book === book && !loan.isReturned);
  // Loans are made without a look at the copies, so three may be open for a book with two; the
  // result then is 0, not -1.
  return Math.max(0, book.copies - lent.length);
}
