import { inject } from '@angular/core';
import { submission } from '../../core/submission';
import { Texts } from '../../core/texts';
import { MessageProvider } from '../../services/message-provider';
import { toItsFolder } from './latest-message';
import { refusal } from './refusal';

/** The button of a draft that is no administrator's: it goes out as it was kept. */
export function sendDraft(id: () => string | number | undefined) {
  const dmessage = inject(MessageProvider);
  const texts = inject(Texts);
  return submission({
    kind: 'draft',
    about: () => id() ?? '',
    covers: true,
    ask: ({ uniqueid, access_token }) => dmessage.getDraftStatus(uniqueid, id()!, access_token),
    title: texts.get('emp_document.alert'),
    refused: refusal(),
    leadsTo: toItsFolder(),
  });
}
