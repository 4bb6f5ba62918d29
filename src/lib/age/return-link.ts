/** What a link back from the provider tells. */
export interface RedirectOverlayState {
  result: 'success' | 'unknown'
  /** The account whose age was checked. */
  actorDid: string
}

/** An app link by its parts. On the app's own scheme, all that follows the scheme is the path. */
export function parseLinkingUrl(link: string): {pathname: string; searchParams: URLSearchParams} {
  const isOwn = !/^https?:/i.test(link)
  const {pathname, searchParams} = new URL(
    isOwn ? link.replace(/^([a-z][\w+.-]*:)?\/*/i, 'https://app/') : link,
  )
  return {pathname, searchParams}
}

export function parseRedirectOverlayState({
  result,
  actorDid,
}: {
  result?: string | null
  actorDid?: string | null
}): RedirectOverlayState | undefined {
  if (!actorDid) return undefined
  return {result: result === 'success' ? 'success' : 'unknown', actorDid}
}

/** The state that a link brings, if it is one from the provider. */
export function readReturnLink(link: string | null | undefined): RedirectOverlayState | undefined {
  if (!link) return undefined
  try {
    const {pathname, searchParams} = parseLinkingUrl(link)
    if (pathname !== '/intent/age-assurance') return undefined
    return parseRedirectOverlayState({
      result: searchParams.get('result'),
      actorDid: searchParams.get('actorDid'),
    })
  } catch {
    // Not an address.
    return undefined
  }
}
