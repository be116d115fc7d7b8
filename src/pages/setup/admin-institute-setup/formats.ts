/*
 * Builds the options for the institute's three format settings, pairing each pattern with a label.
 * Date labels show the given moment written in that order; the two time options carry fixed texts.
 */
import { dayText } from '../../../core/dates';
import type { Texts } from '../../../core/texts';

/** The formats in which the server can write dates and times, each shown by the present moment. */
export function formatsAt(now: Date, texts: Texts) {
  const [year, month, date] = dayText(now).split('-');
  // Parts under ten get no leading zero: five past two in the afternoon gives (14:5:0).
  const time = `(${now.getHours()}:${now.getMinutes()}:${now.getSeconds()})`;
  // These keys must match the names in the page's formatFields.
  return {
    datetimeformat: [
      { value: 'y/m/d H:i:s', label: `${year}/${month}/${date}${time}` },
      { value: 'd M y H:i:s', label: `${date}/${month}/${year}${time}` },
      { value: 'm/d/y h:i:s', label: `${month}/${date}/${year}${time}` },
    ],
    dateformat: [
      { value: 'y/m/d', label: `${year}/${month}/${date}` },
      { value: 'd M y', label: `${date}/${month}/${year}` },
      {
        value: 'm/d/y',
        label: texts.get('admin_academicyear.default', `${month}/${date}/${year}`),
      },
    ],
    timeformat: [
      { value: 'h:i A', label: texts.get('admin_academicyear.twelve_hours') },
      { value: 'H:i', label: texts.get('admin_academicyear.twenty_four_hours') },
    ],
  };
}
