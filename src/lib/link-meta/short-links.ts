import {fetchWithin} from '@/base/fetch-within'
import {parseUrl} from '@/lib/links/urls'
import {logger} from '@/logger'

const MESSAGE = 'Failed to resolve short link'

/** The address behind a short link, or the link itself when that can't be learned quickly. */
export async function resolveShortLink(link: string): Promise<string> {
  try {
    const read = async (reply: Response) => {
      if (reply.status === 200) return (await reply.json()).url
      logger.error(MESSAGE, {status: reply.status})
    }
    const headers = {Accept: 'application/json'}
    const url = await fetchWithin(link, read, {within: 2000, headers})
    return /^https?:$/.test(parseUrl(url)?.protocol ?? '') ? url : link
  } catch (error) {
    logger.error(MESSAGE, {safeMessage: (error as Error).message})
    return link
  }
}
