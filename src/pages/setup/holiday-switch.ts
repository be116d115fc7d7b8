import { inject } from '@angular/core';
import { Alerts } from '../../core/alerts';
import { submission } from '../../core/submission';
import { Texts } from '../../core/texts';
import {
  InstituteSetupProvider,
  type NationalHoliday,
} from '../../services/institute-setup-provider';

/** Lets a holiday count (1) or not (0). */
export function holidaySwitch(then: { accepted?: () => void; leadsTo?: 'back' }) {
  const admprofile = inject(InstituteSetupProvider);
  const alerts = inject(Alerts);
  const texts = inject(Texts);
  return submission({
    ask: (
      { uniqueid: user_id, access_token },
      { national_holiday_id }: NationalHoliday,
      active: 0 | 1,
    ) =>
      admprofile.holidayStatusUpdateAPICall({ user_id, national_holiday_id, active }, access_token),
    title: texts.get('alerterror.not_switched'),
    told: 'silent',
    failure: () => alerts.show(texts.get('alerterror.oops'), texts.get('alerterror.try_later')),
    ...then,
  });
}
