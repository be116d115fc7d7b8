import { dayIn } from '../../core/dates';
import type { ScheduledSubject } from '../../services/exam-provider';

/** "2026-12-18, 09:30 – 11:30": a day that is the same for both stands there once. */
export function timeOf({ start_time, end_time }: ScheduledSubject) {
  const times = [start_time, end_time].filter((time) => !!time) as string[];
  const [day, lastDay] = times.map(dayIn);
  if (!day || day !== lastDay) return times.join(' – ');
  const hours = times.map((time) => time.replace(/^[\d-]+[T ]?/, '')).filter(Boolean);
  return [day, hours.join(' – ')].filter(Boolean).join(', ');
}
