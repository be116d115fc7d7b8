const atom = "[\\w!#$%&'*+/=?^`{|}~-]+";
const label = '[a-z\\d](?:[a-z\\d-]{0,61}[a-z\\d])?';
const byte = '(?:25[0-5]|2[0-4]\\d|[01]?\\d?\\d)';
const email = new RegExp(
  `^${atom}(?:\\.${atom})*@(?:${label}(?:\\.${label})+|\\[${byte}(?:\\.${byte}){3}\\])$`,
  'i',
);

/** Whether a text is one address, as in "gate@school.in". */
export const isEmail = (text: string) => email.test(text);
