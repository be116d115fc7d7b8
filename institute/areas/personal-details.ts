import { Refused, answers } from '../answers.ts';
import { answersIn, countries, field, named, yesOrNo } from '../model/described-form.ts';
import { householdOf } from '../model/households.ts';
import type { Institute } from '../model/institute.ts';
import type { Guardian } from '../model/people.ts';

/**
 * The form with which a parent changes the family's details. It asks only for what brothers and
 * sisters share, since the app does not tell about which child it is.
 */
export default answers({
  getParentDetailsEditUrl: ({ institute, ids }) => ({
    field_info: describe(institute, parent(institute, ids.user)),
  }),

  async submitParentDetailsEditUrl(call) {
    const { institute, ids } = call;
    const guardian = parent(institute, ids.user);
    const { mobile, email, address, language, gets_mail, proof } = await answersIn(call);
    guardian.mobile = mobile.replace('+91', '');
    guardian.email = email;
    const household = householdOf(institute, guardian.children[0]);
    Object.assign(household, { address, language, getsMail: gets_mail === '1', proof });
    return { message: 'Your details were changed.' };
  },
});

function parent(institute: Institute, id: string) {
  const person = institute.person(id);
  if (person.role !== 'Parent') throw new Refused('Only parents can ask for a change.');
  return person;
}

const required = 'Yes';

function describe(institute: Institute, { children: [child], mobile, email }: Guardian) {
  const { address, language, getsMail, proof } = householdOf(institute, child);
  return [
    {
      tab_heading: 'Your family',
      fields: [
        field('mobile', 'mobile', 'Mobile number', {
          required,
          option_url: countries(institute),
          value: `+91${mobile}`,
        }),
        field('email', 'email', 'Email address', { value: email }),
        field('longText', 'address', 'Address', { required, value: address }),
        field('choice', 'language', 'Language at home', {
          options: named('Kannada', 'Telugu', 'Hindi', 'English', 'Urdu'),
          value: language,
        }),
        field('box', 'gets_mail', 'News by e-mail too', {
          options: yesOrNo,
          value: getsMail ? 'Yes' : 'No',
        }),
        field('file', 'proof', 'Proof of address', { value: proof }),
      ],
    },
  ];
}
