import { inject } from '@angular/core';
import { Alerts } from '../../core/alerts';
import { Texts } from '../../core/texts';

/** Tells why the server refuses something, where its success is told in another way. */
export function refusal() {
  const alerts = inject(Alerts);
  const texts = inject(Texts);
  return ({ message }: { message?: string }) =>
    alerts.show(texts.get('attendence.Status'), message);
}
