import type { Institute } from '../institute/model/institute.ts';
import { menuOf } from '../institute/model/menus.ts';
import signIn from '../institute/areas/sign-in.ts';
import { sessionOf } from '../src/pages/sign-in/session-of.ts';

type Ask = (call: object) => object;

/** What a device keeps once somebody has signed in there, by key. */
export function signedIn(institute: Institute, name: string): Record<string, unknown> {
  const fields = { user_login_id: name, user_password: 'velo123', device_id: 'browser' };
  const reply = (signIn.getLogin as Ask)({ institute, fields });
  const session = sessionOf(reply as Parameters<typeof sessionOf>[0]);
  return {
    domain_name: institute.domain,
    school_name: institute.name,
    school_image: institute.logo,
    header_image: institute.headerImage,
    schoollen: null,
    ...session,
    dynamic_menu_details: {
      status: '200',
      message: '',
      ...menuOf(institute, institute.person(name)),
    },
  };
}
