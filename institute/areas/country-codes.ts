import { answers } from '../answers.ts';
import { countryCodes } from '../model/countries.ts';

/** Countries for every form that asks for a mobile number. */
export default answers({
  getCountryCodeUrl: () => ({
    data: countryCodes.map(({ id, name }) => ({ country_code: id, country_name: name })),
  }),
});
