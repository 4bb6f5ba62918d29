/*
 * Finds out what to show for a link. App addresses, texts that don't parse and files that aren't
 * pages are answered at once; the rest goes through `ask` to the metadata service. What `ask`
 * throws is caught and becomes part of a normal result.
 */
import {fetchWithin} from '@/base/fetch-within'
import {setting} from '@/env/settings'
import {parseStarterPackUri} from '@/lib/links/starter-pack'
import {isZudiAppUrl, parseUrl} from '@/lib/links/urls'
import {getGiphyMetaUri} from '@/lib/strings/gifs'
import {getLikelyType, LikelyType} from './likely-type'

const LINK_META_URL = setting('LINK_META_URL')

/** The link-metadata service, ready for the URL-encoded address of a page. One serves every account. */
const LINK_META_PROXY = (_serviceUrl: string) => `${LINK_META_URL}?url=`

export interface LinkMeta {
  likelyType: LikelyType
  url: string
  title?: string
  description?: string
  image?: string
  error?: string
}

/** Files there are court papers with a description of their own. */
const DESCRIBED_FILES_HOST = 'storage.courtlistener.com'
const SOUNDCLOUD_SHORT_HOST = 'on.soundcloud.com'

interface ProxyAnswer {
  error: string
  title?: string
  description?: string
  image?: string
  url?: string
}

/** Title, description and picture of a page. Whatever fails is told in `error`. */
export async function getLinkMeta(
  agent: {serviceUrl: URL},
  address: string,
  timeout = 15_000,
): Promise<LinkMeta> {
  const parsed = parseUrl(address)
  if (isZudiAppUrl(address) && !parseStarterPackUri(address)) {
    return {likelyType: LikelyType.AtpData, url: address}
  }
  if (!parsed) return {error: 'Invalid URL', likelyType: LikelyType.Other, url: address}
  // A Giphy address may be swapped here for another, which is then sorted, requested and returned.
  // `parsed` stays with the address given, so the host checks look at that one.
  const url = getGiphyMetaUri(parsed) ?? address
  const meta: LinkMeta = {likelyType: getLikelyType(url), url}
  const isPage = meta.likelyType === LikelyType.HTML || parsed.hostname === DESCRIBED_FILES_HOST
  if (!isPage) return meta

  try {
    // A timeout of 0 becomes 5 seconds; the 15 seconds apply when none is given.
    const answer = await ask(LINK_META_PROXY(agent.serviceUrl.toString()), url, timeout || 5000)
    const {title, description, image} = answer
    // For other hosts the service's `url` is ignored and the link keeps its own.
    const full = parsed.hostname === SOUNDCLOUD_SHORT_HOST ? answer.url : undefined
    return {...meta, title, description, image, ...(full && {url: full})}
  } catch (error) {
    // An `Error` keeps its class name in the text, as in `Error: Not found`.
    return {...meta, error: error instanceof Error ? String(error) : 'Failed to fetch link'}
  }
}

async function ask(proxy: string, url: string, timeout: number): Promise<ProxyAnswer> {
  const page = proxy + encodeURIComponent(url)
  const answer: ProxyAnswer = await fetchWithin(page, reply => reply.json(), {
    within: timeout,
  })
  // Success is an empty `error`; an answer without the field throws as well.
  if (answer.error !== '') throw new Error(answer.error)
  return answer
}
