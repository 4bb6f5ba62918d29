/** How a GIF's card keeps its alt text: a person's own words, or the GIF's title. */
const OWN = 'Alt: '
const TITLE = 'ALT: '

export const createGIFDescription = (title: string, alt = '') =>
  alt.trim() ? OWN + alt.trim() : TITLE + title

/** `isPreferred` tells that a person wrote the text for this post. */
export function parseAltFromGIFDescription(description: string) {
  const isPreferred = description.startsWith(OWN)
  const isMarked = isPreferred || description.startsWith(TITLE)
  return {isPreferred, alt: isMarked ? description.slice(OWN.length) : description}
}
