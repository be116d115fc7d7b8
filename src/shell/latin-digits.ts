/**
 * Arabic keyboards write digits of their own. Phone numbers and codes go out with those that servers
 * know, and show them at once.
 */
export function writeLatinDigits() {
  const change = ({ target }: Event) => {
    const field = target as HTMLInputElement;
    if (!field.matches('input:is([type=tel], [inputmode=numeric])')) return;
    const latin = field.value.replace(/[٠-٩]/g, (digit) => String(digit.charCodeAt(0) % 16));
    if (latin === field.value) return;
    const place = field.selectionEnd;
    field.value = latin;
    field.setSelectionRange(place, place);
  };
  // Before the field hears of it.
  addEventListener('input', change, { capture: true });
}
