/*
 * Hands out and changes the institute's details and its notification settings, and reports the SMS
 * counts. Changes live in the objects that institute.records gives for a maker function: the
 * writers alter these in place, and the readers ask for them with the same maker. The name, logo
 * and header image stand apart from the details, on the institute itself. The handlers that give
 * out the details or change something call onlyOffice before they do anything else.
 */
import { answers, Refused } from '../answers.ts';
import type { InstituteDetails } from '../../src/services/institute-setup-provider.ts';
import { day } from '../model/dates.ts';
import { keepFile } from '../model/files.ts';
import type { Institute } from '../model/institute.ts';
import { makeNotificationSettings } from '../model/notification-settings.ts';
import { onlyOffice } from '../model/office.ts';
import { makeSmsCounts } from '../model/sms.ts';

export const makeDetails = ({ domain, address, people }: Institute): InstituteDetails => ({
  org_alias: domain.toUpperCase(),
  org_address_line1: '14 Temple Road',
  org_address_line2: 'Mysuru 570001',
  org_email: `office@${domain}.example.org`,
  org_website: address,
  phone_code: '+91',
  org_phone: '+918212345678',
  mobile_no: `+91${people.of('Admin')[0].mobile}`,
  datetimeformat: 'd M y H:i:s',
  dateformat: 'd M y',
  timeformat: 'h:i A',
  timezone: 2,
  api_access_key: 'velo-demo-3f9a61c7',
});

/**
 * The ids are positions counted from 1, so Asia/Kolkata is 2, which is the timezone set in
 * makeDetails. A new zone belongs at the end, or stored ids would point to another zone.
 */
const timeZones = ['Asia/Dubai', 'Asia/Kolkata', 'Asia/Kathmandu', 'Africa/Lagos'];

/** The institute's own details, who is told what, and the SMS it has sent. */
export default answers({
  /** Not for everybody: it has the key to the institute's data. */
  instituteSetupGetUrl({ institute, user }) {
    onlyOffice(user);
    return { institution_details: { org_name: institute.name, ...institute.records(makeDetails) } };
  },

  instituteSetupTimezonesUrl: () => ({
    time_zone_list: timeZones.map((timezone, index) => ({ id: index + 1, timezone })),
  }),

  async instituteSetupPostUrl({ institute, user, fields, files }) {
    onlyOffice(user);
    // These two are taken out because they are stored under other names: org_name as
    // institute.name, country_code as phone_code. The rest keeps the names it came with.
    const { org_name, country_code, ...others } = { ...fields };
    if (org_name) institute.name = org_name;
    // Object.assign skips an undefined source, so without a country_code the earlier phone_code
    // stays.
    Object.assign(
      institute.records(makeDetails),
      others,
      country_code && { phone_code: country_code },
    );
    for (const [field, file] of files) {
      const address = await keepFile(institute, 'folder', file);
      if (field === 'logo') institute.logo = address;
      if (field === 'image') institute.headerImage = address;
      if (field === 'user_image') user.photo = address;
    }
    return { message: 'The details are saved.' };
  },

  notificationSettingsUrl: ({ institute }) => ({
    notification_settings: institute.records(makeNotificationSettings).map((setting) => ({
      title: setting.title,
      student: setting.student,
      parent: setting.parent,
      employee: setting.employee,
      msg_enabled: setting.msg_enabled,
      mail_enabled: setting.mail_enabled,
      sms_enabled: setting.sms_enabled,
    })),
  }),

  notificationSettingsUpdateUrl({ institute, user, fields }) {
    onlyOffice(user);
    // The title only finds the setting. It must stay out of the change, as Number would turn its
    // words into NaN.
    const { title, ...change } = { ...fields };
    const setting = institute.records(makeNotificationSettings).find((one) => one.title === title);
    if (!setting) throw new Refused('There is no such notification.');
    for (const [name, value] of Object.entries(change)) {
      Object.assign(setting, { [name]: Number(value) });
    }
    return { message: 'The notification is changed.' };
  },

  smsCounterUrl({ institute, fields }) {
    const { type, date, date_from, date_to, month } = fields;
    const counts = institute.records(makeSmsCounts);
    // Dates are compared as text, year first, and both ends count. So -31 can end a short month
    // too: 02-31 sorts after 02-29 and before 03-01. The month must come with two digits. A type
    // that is not listed here gets the span from day(-7) to today.
    const [from, to] = {
      date: [date, date],
      date_range: [date_from, date_to],
      month: [`${day().slice(0, 5)}${month}-01`, `${day().slice(0, 5)}${month}-31`],
    }[type] ?? [day(-7), day()];
    const sum = (start: string) =>
      counts
        .filter((one) => one.date.startsWith(start))
        .reduce((total, { count }) => total + count, 0);
    const inPeriod = counts.filter((one) => from <= one.date && one.date <= to);
    if (!inPeriod.length) throw new Refused('No SMS was sent in this time.');
    return {
      data: { total_sms: sum(''), today: sum(day()), month: sum(day().slice(0, 7)) },
      sms_count: inPeriod.map(({ date, type, count }) => ({
        date,
        sms_count: count,
        sms_type_name: type,
      })),
    };
  },
});
