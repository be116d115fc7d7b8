/*
 * Lets people recover a password, sign up with a mobile number, or change the password they know.
 * Recovery takes three requests in order: ask for a code, prove it, choose the password;
 * makeProven remembers the second step for the third. Sign-up takes two, and makeNewcomers keeps
 * the email in between.
 */
import { Refused, answers } from '../answers.ts';
import { sendCode, takeCode } from '../model/codes.ts';
import type { Institute } from '../model/institute.ts';
import type { Applicant, Person } from '../model/people.ts';
import { nameIn } from '../model/records.ts';

/** Users who have proved with a code that they may choose a new password. */
export const makeProven = () => new Set<string>();
/** Newcomers by mobile number, until they have proved that it is theirs. */
export const makeNewcomers = () => new Map<string, { email: string }>();

/** Recovery of a forgotten password, sign-up, and the change of a password. */
export default answers({
  getPasswordUrl({ institute, fields }) {
    const { user_name } = fields;
    if (!institute.people.find(user_name)) {
      throw new Refused(`Nobody here is called "${nameIn(user_name)}".`);
    }
    // A proof from an earlier round is dropped, so the new code has to be entered before a
    // password can be chosen.
    institute.records(makeProven).delete(user_name);
    sendCode(institute, user_name);
    return { message: 'A code is on its way to your phone.' };
  },

  getOTPurl({ institute, fields }) {
    const { user_name, otp } = fields;
    if (!takeCode(institute, user_name, otp)) throw new Refused('This code is not right.');
    institute.records(makeProven).add(user_name);
    return { message: 'Choose a new password.' };
  },

  // The proof is removed only after setPassword has succeeded. If the passwords differ or are too
  // short, the user can try again without a new code.
  getNewPassword({ institute, fields }) {
    const { user_name, new_password, confirm_password } = fields;
    const person = institute.people.find(user_name);
    const proven = institute.records(makeProven);
    if (!person || !proven.has(user_name))
      throw new Refused('Enter the code that we sent you first.');
    if (new_password !== confirm_password) throw new Refused('The two passwords differ.');
    setPassword(institute, person, new_password);
    proven.delete(user_name);
    return { message: 'Your new password is set.' };
  },

  getSignupOtpGenerateUrl({ institute, fields }) {
    const { country_code, mobile, email } = fields;
    // Takes 7 to 12 digits and nothing else, so a number with spaces or a plus sign is refused.
    if (!country_code || !/^\d{7,12}$/.test(mobile)) throw new Refused('This is no mobile number.');
    // Asking again with the same number replaces the email kept before.
    institute.records(makeNewcomers).set(mobile, { email });
    sendCode(institute, mobile);
    return { message: 'A code is on its way to your phone.' };
  },

  validateCorrectOtpUrl({ institute, fields }) {
    const { mobile, otp } = fields;
    if (!takeCode(institute, mobile, otp)) throw new Refused('This code is not right.');
    const newcomers = institute.records(makeNewcomers);
    const newcomer = newcomers.get(mobile);
    // Without a waiting sign-up the code merely confirms the number, and no account is made or
    // changed.
    if (!newcomer) return { message: 'Your number is confirmed.' };
    newcomers.delete(mobile);
    admit(institute, mobile, newcomer.email, otp);
    return { message: 'Welcome! Log in with your mobile number; the code is your password.' };
  },

  /** The current password alone proves who asks. */
  getChangePwd({ institute, ids, fields }) {
    const person = institute.person(ids.user);
    if (person.password !== fields.user_password) {
      throw new Refused('Your current password is wrong.');
    }
    setPassword(institute, person, fields.new_pass);
    return { message: 'Your password is changed.' };
  },
});

/** A group's institutes share their people, so the password is new in all of them. */
function setPassword(institute: Institute, { uniqueId }: Person, password: string) {
  // Checked before the loop, so a short password changes nothing in any institute.
  if (password.length < 6) throw new Refused('A password needs at least 6 characters.');
  for (const { people } of institute.world.neighbours(institute)) {
    const person = people.find(uniqueId);
    if (person) person.password = password;
  }
}

/**
 * If somebody already logs in with this number, only the password is replaced. Otherwise an
 * applicant is added with fixed starting values, and with an email only if one was given.
 */
function admit({ people }: Institute, mobile: string, email: string, password: string) {
  const known = people.find(mobile);
  if (known) {
    known.password = password;
    return;
  }
  people.add<Applicant>({
    role: 'Online Admission',
    login: mobile,
    password,
    mobile,
    ...(email && { email }),
    firstName: 'Applicant',
    lastName: '',
    gender: 'Female',
    birthday: '1990-01-01',
  });
}
