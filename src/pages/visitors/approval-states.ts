import type { Tone } from '../../components/status';
import type { TextKey } from '../../core/texts';

/** How far a visit is decided, by the server's word for it. */
export const approvalStates: Partial<Record<string, { label: TextKey; tone: Tone }>> = {
  Yes: { label: 'visitor.Approved', tone: 'good' },
  No: { label: 'visitor.Pending', tone: 'waiting' },
  Disapproved: { label: 'visitor.Disapproved', tone: 'bad' },
};
