import { inject } from '@angular/core';
import type { Source } from '../../core/standings';
import { submission } from '../../core/submission';
import { Texts } from '../../core/texts';
import {
  InstituteSetupProvider,
  type NationalHoliday,
} from '../../services/institute-setup-provider';

/** Lets a holiday count (1) or not (0). */
export function holidaySwitch(where: { source?: Source; leadsTo?: 'back' }) {
  const admprofile = inject(InstituteSetupProvider);
  const texts = inject(Texts);
  return submission({
    kind: 'holiday',
    about: ({ national_holiday_id }: NationalHoliday) => national_holiday_id,
    ask: (
      { uniqueid: user_id, access_token },
      { national_holiday_id }: NationalHoliday,
      active: 0 | 1,
    ) =>
      admprofile.holidayStatusUpdateAPICall({ user_id, national_holiday_id, active }, access_token),
    title: texts.get('alerterror.not_switched'),
    told: 'silent',
    ...where,
  });
}
