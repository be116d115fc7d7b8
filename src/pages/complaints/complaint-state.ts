import { Pipe, type PipeTransform, inject } from '@angular/core';
import { Texts } from '../../core/texts';

/** How a complaint stands, in the user's words. Each list spells it in its own way. */
@Pipe({ name: 'complaintState', pure: false })
export class ComplaintStatePipe implements PipeTransform {
  private readonly texts = inject(Texts);

  transform(status: string) {
    if (/^open$/i.test(status)) return this.texts.get('complaint.open');
    if (!status || /^closed?$/i.test(status)) return this.texts.get('complaint.closed');
    // The server may know more states than these.
    return status;
  }
}
