import {useQuery} from '@tanstack/react-query'
import {fetchWithin} from '@/base/fetch-within'
import {ZUDI_SHORT_LINK_URL} from '@/lib/links/hosts'
import {parseStarterPackUri} from '@/lib/links/starter-pack'
import {logger} from '@/logger'
import {STALE} from '@/state/queries'

export const RQKEY = (code: string) => ['resolved-short-link', code]

/** The pack behind a short link; null when it leads to none. */
export function useResolvedStarterPackShortLink({code}: {code: string}) {
  return useQuery({
    queryKey: RQKEY(code),
    queryFn: () =>
      fetchWithin(`${ZUDI_SHORT_LINK_URL}/${encodeURIComponent(code)}`, readPack, {
        headers: {Accept: 'application/json'},
      }),
    enabled: Boolean(code),
    retry: 1,
    staleTime: STALE.HOURS.ONE,
  })
}

async function readPack(reply: Response) {
  // A service in trouble doesn't say that the pack is gone.
  if (reply.status >= 500 || reply.status === 429) throw new Error(`HTTP ${reply.status}`)
  return reply.ok ? parseStarterPackUri((await reply.json()).url) : null
}

async function shorten(url: string): Promise<{url: string}> {
  const read = async (reply: Response) => {
    if (reply.ok) return reply.json()
    logger.error('Failed to shorten link', {safeMessage: reply.status})
    return {url}
  }
  return fetchWithin(`${ZUDI_SHORT_LINK_URL}/link`, read, {
    method: 'POST',
    headers: {'Content-Type': 'application/json'},
    body: JSON.stringify({path: new URL(url).pathname}),
  })
}

/**
 * Makes short links; gives the link itself where the service refuses. For links that are made at a press;
 * the app's own road is `useShortLink`, which has one ready.
 */
export const useShortenLink = () => shorten

/** The link itself until there is a short one, and where there is none. */
export function useShortLink(url: string): string {
  const {data} = useQuery({
    queryKey: ['short-link', url],
    queryFn: () => shorten(url),
    staleTime: STALE.HOURS.ONE,
  })
  return data?.url || url
}
