/** What people may type in a chat with a meaning. All else shows as it was typed. */
const typedTags = new Set(
  'a b big blockquote br code del div em font h1 h2 h3 h4 h5 h6 hr i ins li mark ol p pre q s small span strike strong sub sup table tbody td th thead tr tt u ul'.split(
    ' ',
  ),
);
const typedAttributes = new Set(
  'align border class color colspan dir face href id lang name rel rowspan size style target title width'.split(
    ' ',
  ),
);

/** How a sender may change a text's look: not by the app's own classes, nor its place. */
const foreign = ['class', 'id', 'name', 'style', 'role', 'tabindex', 'hidden'];

/** Only what HTML knows is a tag: "If a<b and c>d then what?" has none, nor has a broken heart, "</3". */
export function asTyped(text: string) {
  return text.replace(/<(?:\/?([^<>]*)>)?/g, (all, inside?: string) =>
    inside !== undefined && isTag(inside) ? all : all.replace('<', '&lt;'),
  );
}

function isTag(inside: string) {
  const [, name, attributes] = /^([a-z][a-z\d]*)(?=[\s/]|$)(.*)$/is.exec(inside) ?? [];
  if (!name || !typedTags.has(name.toLowerCase())) return false;
  const names = attributes
    .replace(/=\s*("[^"]*"|'[^']*'|[^\s"'>]+)/g, ' ')
    .split(/[\s/]+/)
    .filter(Boolean);
  return names.every((attribute) => typedAttributes.has(attribute.toLowerCase()));
}

/**
 * The markup without what could cover or imitate the app. A preview has no links of its own, and
 * asks for none of the pictures that it does not show.
 */
export function tidied(markup: string, isPreview: boolean) {
  const { body } = new DOMParser().parseFromString(markup, 'text/html');
  for (const element of body.querySelectorAll('*')) {
    for (const name of foreign) element.removeAttribute(name);
  }
  if (isPreview) {
    for (const element of body.querySelectorAll('img, picture, video, audio, table')) {
      element.remove();
    }
    for (const link of body.querySelectorAll('a')) link.replaceWith(...link.childNodes);
  }
  return body.innerHTML;
}
