import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import type {GeneratorView, PostView} from '@/atproto/lexicon/feed'
import type {ListView, StarterPackView} from '@/atproto/lexicon/graph'
import type {StrongRef} from '@/atproto/lexicon/repo'
import {kindOf} from '@/lib/errors/kinds'
import {createGIFDescription} from '@/lib/link-meta/gif-description'
import {getLinkMeta} from '@/lib/link-meta/link-meta'
import {resolveShortLink} from '@/lib/link-meta/short-links'
import {ZUDI_SHORT_LINK_URL} from '@/lib/links/hosts'
import {isSameOrigin, isZudiAppUrl} from '@/lib/links/urls'
import {tenorUrlToZudiGifUrl} from '@/lib/strings/gifs'
import {logger} from '@/logger'
import {encodeImage} from '@/platform/photos'
import type {Gif} from './gifs'

/** A card for a web page or a GIF. Its picture is a file on this phone. */
interface ResolvedCard {
  uri: string
  title: string
  description: string
  thumb?: {source: {path: string; mime: string}}
}

/** A record of the network to which an address leads. */
type RecordView =
  | {kind: 'post'; view: PostView}
  | {kind: 'feed'; view: GeneratorView}
  | {kind: 'list'; view: ListView}
  | {kind: 'starter-pack'; view: StarterPackView}

export type ResolvedLink =
  ({type: 'external'} & ResolvedCard) | ({type: 'record'; record: StrongRef} & RecordView)

/** Finds out what a pasted address leads to. Rejects where it leads nowhere. */
export async function resolveLink(agent: Agent, address: string): Promise<ResolvedLink> {
  const isShort = isSameOrigin(address, ZUDI_SHORT_LINK_URL)
  const link = isShort ? await resolveShortLink(address) : address
  const uri = recordUriOf(link)
  if (uri) {
    const found = await readRecord(agent, uri)
    return {type: 'record', record: {uri: found.view.uri, cid: found.view.cid}, ...found}
  }
  const {url, title = '', description = '', image, error} = await getLinkMeta(agent, link)
  if (error) throw await whyNoCard(agent, error)
  return {type: 'external', uri: url, title, description, thumb: await toThumb(image)}
}

/** The service for cards can be away while the network is there: then a post must not wait for it. */
async function whyNoCard(agent: Agent, error: string): Promise<Error> {
  try {
    await agent.call('com.atproto.server.describeServer')
  } catch (failure) {
    if (kindOf(failure) === 'offline') return failure as Error
  }
  logger.warn('No card for a link', {safeMessage: error})
  return new Error(
    i18n._(msg`The page behind the link could not be read. Take its card out, or try again.`),
  )
}

/** The card of a GIF leads to its file, whose address also tells its size. */
export async function resolveGif(
  _agent: Agent,
  {title, media_formats}: Gif,
): Promise<ResolvedCard> {
  const {gif, tinygif} = media_formats
  const uri = new URL(gif.url)
  const [width, height] = gif.dims ?? []
  if (width && height) {
    uri.searchParams.set('hh', String(height))
    uri.searchParams.set('ww', String(width))
  }
  const thumb = await toThumb(tenorUrlToZudiGifUrl(tinygif.url))
  return {uri: uri.toString(), title, description: createGIFDescription(title), thumb}
}

const PATHS: [path: RegExp, collection: string][] = [
  [/^\/profile\/([^/]+)\/post\/([^/]+)\/?$/, 'app.zudi.feed.post'],
  [/^\/profile\/([^/]+)\/feed\/([^/]+)\/?$/, 'app.zudi.feed.generator'],
  [/^\/profile\/([^/]+)\/lists\/([^/]+)\/?$/, 'app.zudi.graph.list'],
  [/^\/(?:start|starter-pack)\/([^/]+)\/([^/]+)\/?$/, 'app.zudi.graph.starterpack'],
]

/** The record behind a page of the network's web client, or behind an address of the network itself. */
function recordUriOf(link: string): AtUri | undefined {
  if (link.startsWith('at://')) return new AtUri(link)
  if (!isZudiAppUrl(link)) return
  const {pathname} = new URL(link)
  for (const [path, collection] of PATHS) {
    const [, name, rkey] = path.exec(pathname) ?? []
    if (name && rkey) return new AtUri(`at://${name}/${collection}/${rkey}`)
  }
}

async function readRecord(agent: Agent, {host, collection, rkey}: AtUri): Promise<RecordView> {
  const did = await agent.didOf(host)
  const uri = `at://${did}/${collection}/${rkey}`
  switch (collection) {
    case 'app.zudi.feed.post': {
      const {data} = await agent.call('app.zudi.feed.getPosts', {uris: [uri]})
      const [view] = data.posts
      if (!view) throw new Error('Post not found')
      return {kind: 'post', view}
    }
    case 'app.zudi.feed.generator': {
      const {data} = await agent.call('app.zudi.feed.getFeedGenerator', {feed: uri})
      return {kind: 'feed', view: data.view}
    }
    case 'app.zudi.graph.list': {
      const {data} = await agent.call('app.zudi.graph.getList', {list: uri, limit: 1})
      return {kind: 'list', view: data.list}
    }
    case 'app.zudi.graph.starterpack': {
      const {data} = await agent.call('app.zudi.graph.getStarterPack', {starterPack: uri})
      return {kind: 'starter-pack', view: data.starterPack}
    }
    default:
      throw new Error(`Nothing can be shown of ${uri}`)
  }
}

/** Wide enough for a card on any phone. */
const THUMB_WIDTH = 1000

/** A card can do without its picture. */
export async function toThumb(image: string | undefined): Promise<ResolvedCard['thumb']> {
  if (!image) return
  try {
    const {path, mime} = await encodeImage(image, {width: THUMB_WIDTH, quality: 0.85})
    return {source: {path, mime}}
  } catch {
    return
  }
}
