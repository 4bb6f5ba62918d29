import {IS_GAMES_APP} from '@/env'
import {WEB_HOST} from '@/lib/links/hosts'

const SCHEME = IS_GAMES_APP ? 'mirvak-games:' : 'mirvak:'

/** The link from outside that opens an address within the app. */
export const linkTo = (path: string) => `${SCHEME}/${path}`

/** Where the card processor's pages come back to. Its sheet is still up, and takes it from there. */
const CARD_RETURN = 'mirvak://stripe-redirect'

/** The address within the app that a link from outside names, if it is a link for the app. */
export function pathOfLink(link: string): string | undefined {
  if (link.toLowerCase().startsWith(CARD_RETURN)) return undefined
  // "mirvak://profile/x" has no host: all that follows the scheme is the path.
  if (link.toLowerCase().startsWith(SCHEME)) return link.slice(SCHEME.length).replace(/^\/*/, '/')
  try {
    const {protocol, host, pathname, search} = new URL(link)
    return protocol === 'https:' && host === WEB_HOST ? pathname + search : undefined
  } catch {
    return undefined
  }
}
