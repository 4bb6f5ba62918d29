import {parseUrl} from '@/lib/links/urls'
import {logger} from '@/logger'
import {fetchWithin} from './fetch-within'

const MESSAGE = 'Failed to resolve short link'
const asJson = {headers: {Accept: 'application/json'}}

/** The address behind a short link, or the link itself when that can't be learned quickly. */
export async function resolveShortLink(link: string): Promise<string> {
  try {
    const url = await fetchWithin(2000, link, asJson, async reply => {
      if (reply.status === 200) return (await reply.json()).url
      logger.error(MESSAGE, {status: reply.status})
    })
    return /^https?:$/.test(parseUrl(url)?.protocol ?? '') ? url : link
  } catch (error) {
    logger.error(MESSAGE, {safeMessage: (error as Error).message})
    return link
  }
}
