const mark = 'data-shows-missing';

/** Of the notes about them only the latest shows: `notes.toast(text, aboutMissing)`. */
export const aboutMissing = 'missing';

/**
 * Marks the fields of this screen that must be filled in and are empty, until they are, and brings the
 * first into view. Returns their names.
 */
export function showMissingFields(screen: Element | undefined) {
  screen?.setAttribute(mark, '');
  const fields = [...(screen?.querySelectorAll<HTMLElement>('[data-missing]') ?? [])]
    // Those on other tabs are not what the user was filling in.
    .filter((field) => !field.closest('[inert]'));
  fields[0]?.scrollIntoView({ block: 'center' });
  // One field may be made of another.
  return [...new Set(fields.map((field) => field.dataset.missing!))];
}

/** The same for a message about them: returns it with their names below. */
export function nameMissingFields(screen: Element | undefined, message = '') {
  return [message, showMissingFields(screen).join(', ')].filter(Boolean).join('\n');
}

/** Takes the marks off: nobody has tried to send what the fields there ask for now. */
export function forgetMissingFields(place: Element | undefined) {
  place?.closest(`[${mark}]`)?.removeAttribute(mark);
}
