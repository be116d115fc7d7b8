/** A day as the server writes it: "2026-07-01". */
export function dayText(date: Date) {
  const two = (part: number) => String(part).padStart(2, '0');
  return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;
}

/** Today on this device. */
export const today = () => dayText(new Date());
