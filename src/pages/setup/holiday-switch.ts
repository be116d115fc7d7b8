import { inject } from '@angular/core';
import { Alerts } from '../../core/alerts';
import { submission } from '../../core/submission';
import {
  InstituteSetupProvider,
  type NationalHoliday,
} from '../../services/institute-setup-provider';

/** Lets a holiday count (1) or not (0). */
export function holidaySwitch(then: { accepted?: () => void; leadsTo?: 'back' }) {
  const admprofile = inject(InstituteSetupProvider);
  const alerts = inject(Alerts);
  return submission({
    ask: (
      { uniqueid: user_id, access_token },
      { national_holiday_id }: NationalHoliday,
      active: 0 | 1,
    ) =>
      admprofile.holidayStatusUpdateAPICall({ user_id, national_holiday_id, active }, access_token),
    title: 'Error!',
    told: 'silent',
    failure: () => alerts.show(' Oops ', 'Something  went wrong please try after some time'),
    ...then,
  });
}
