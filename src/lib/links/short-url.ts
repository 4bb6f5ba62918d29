/** The address, or nothing when the text is none. */
export function parseUrl(text: string | URL | undefined): URL | undefined {
  try {
    return new URL(text ?? '')
  } catch {
    return undefined
  }
}

export const isWeb = (url: URL) => url.protocol === 'https:' || url.protocol === 'http:'

/** A link as it is shown in a text: its host and the beginning of the rest. */
export function toShortUrl(link: string): string {
  const url = parseUrl(link)
  if (!url || !isWeb(url)) return link
  const rest = (url.pathname === '/' ? '' : url.pathname) + url.search + url.hash
  return url.host + (rest.length > 15 ? `${rest.slice(0, 13)}...` : rest)
}
