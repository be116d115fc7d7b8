/** The first letter of a name in place of a photo; "U" for somebody unknown. */
export function letterPicture(name: string | null | undefined) {
  const [letter] = String(name || 'U');
  const text = letter.replace(/[<&]/, ' ');
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 44 44">
    <rect width="44" height="44" fill="#dfe7e4"/>
    <text x="22" y="29" text-anchor="middle" font-family="sans-serif" font-size="20" fill="#0f6b5b">${text}</text>
  </svg>`;
  return `data:image/svg+xml,${encodeURIComponent(picture)}`;
}
