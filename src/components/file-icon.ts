/** Whether a file's name or address ends so, in capitals or not: `endsIn(address, 'mp4|mov')`. */
export function endsIn(file: string, endings: string) {
  return new RegExp(`\\.(${endings})($|[?#&])`, 'i').test(file);
}

/** The icon for what a file holds, by its name or address. */
export function iconOf(file: string) {
  if (endsIn(file, 'jpe?g|png|gif|svg|webp|heic')) return 'images';
  if (endsIn(file, 'mp4|mov|m4v|3gp|webm')) return 'videocam';
  if (endsIn(file, 'mp3|m4a|wav|ogg|aac')) return 'musical-notes';
  return 'document';
}
