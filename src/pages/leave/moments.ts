/** A day without a time begins at midnight here, not in London. */
export function momentOf(text: string) {
  const [, day, time = '00:00'] = /^(\d{4}-\d\d-\d\d)(?:[ T](.+))?$/.exec(text) ?? [];
  return new Date(day ? `${day}T${time}` : text);
}

/** Whether that moment, or so many days after it, is still to come. */
export function isAhead(text: string, days = 0) {
  const moment = momentOf(text);
  moment.setDate(moment.getDate() + days);
  return moment > new Date();
}

/**
 * Each day of a leave: "2026-07-01". One that ends before it starts has as many, from its start on,
 * since it is the institute that judges the dates.
 */
export function daysOf(start: string, end: string) {
  const dayLength = 24 * 60 * 60 * 1000;
  const [first, last] = [Date.parse(start), Date.parse(end)];
  const count = Math.abs(last - first) / dayLength + 1;
  return Array.from({ length: count }, (_, place) =>
    new Date(first + place * dayLength).toISOString().slice(0, 10),
  );
}

/** The hours that somebody is away: "13:00 – 15:00". */
export function hoursOf({ out_time, in_time }: { out_time: string; in_time: string }) {
  return [out_time, in_time].filter(Boolean).join(' – ');
}

/** The days of a leave as the server writes them: "2026-07-01 – 2026-07-03". */
export function spanOf({ start_date, end_date }: { start_date: string; end_date: string }) {
  return [...new Set([start_date, end_date])].filter(Boolean).join(' – ');
}
