/**
 * Arabic keyboards write digits of their own, and so do those for Persian and Urdu. What is entered in
 * fields for numbers goes out with those that servers know, and shows them at once. Such a field is one
 * for telephone numbers, or says which keys it wants: "text" where letters are good, too.
 */
export function writeLatinDigits() {
  const change = ({ target }: Event) => {
    const field = target as HTMLInputElement;
    if (!field.matches('input:is([type=tel], [inputmode])')) return;
    const latin = field.value
      .replace(/[٠-٩۰-۹]/g, (digit) => String(digit.charCodeAt(0) % 16))
      .replace('٫', '.');
    if (latin === field.value) return;
    const place = field.selectionEnd;
    field.value = latin;
    field.setSelectionRange(place, place);
  };
  // Before the field hears of it.
  addEventListener('input', change, { capture: true });
}
