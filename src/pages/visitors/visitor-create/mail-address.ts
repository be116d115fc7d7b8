const word = "[\\w!#$%&'*+\\-/=?^{|}~`]+";
const label = '[a-z\\d](?:[a-z\\d-]{0,61}[a-z\\d])?';
const number = '(?:25[0-5]|2[0-4]\\d|[01]?\\d?\\d)';
const domain = `(?:${label}\\.)+${label}|\\[(?:${number}\\.){3}${number}\\]`;
const mailAddress = new RegExp(`^${word}(?:\\.${word})*@(?:${domain})$`, 'i');

/** Its domain has a dot, or is an IP address in brackets. */
export const isMailAddress = (text: string) => mailAddress.test(text);
