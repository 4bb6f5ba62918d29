import {t} from '@lingui/core/macro'
import {
  DISCOVER_FEED_URI,
  MIRVAK_FEED_GENERATOR_DID,
  VIDEO_FEED_URI,
} from '@/atproto/built-in-feeds'
import {AtUri} from '@/atproto/ids/at-uri'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import type {ListView} from '@/atproto/lexicon/graph'
import {RichText} from '@/atproto/rich-text/rich-text'
import {MIRVAK_API_URL} from '@/env'
import {getHostnameFromUrl} from '@/lib/links/urls'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {sanitizeHandle} from '@/lib/strings/handles'
import {type LinkParams, matchPath} from '@/state/shell/routes/match'
import type {RouteName} from '@/state/shell/routes/table'

interface Source {
  uri: string
  /** By this the feed list chooses and caches the feed. */
  feedDescriptor: string
  cid: string
  route: {href: string; name: RouteName; params: LinkParams}
  avatar?: string
  displayName: string
  description: RichText
  creatorDid: string
  creatorHandle: string
  likeCount?: number
  acceptsInteractions?: boolean
  likeUri?: string
  contentMode?: string
}

export type FeedSourceFeedInfo = Source & {type: 'feed'; view?: GeneratorView}
type FeedSourceListInfo = Source & {type: 'list'; view: ListView}

/** Anything that can be shown as a feed. */
export type FeedSourceInfo = FeedSourceFeedInfo | FeedSourceListInfo

export const isFeedSourceFeedInfo = (info: FeedSourceInfo): info is FeedSourceFeedInfo =>
  info.type === 'feed'

const GENERATOR = 'app.zudi.feed.generator'

export const getFeedTypeFromUri = (uri: string): FeedSourceInfo['type'] =>
  new AtUri(uri).collection === GENERATOR ? 'feed' : 'list'

function routeTo(uri: string) {
  const {host, collection, rkey} = new AtUri(uri)
  const href = `/profile/${host}/${collection === GENERATOR ? 'feed' : 'lists'}/${rkey}`
  const [name, params] = matchPath(href)
  return {href, name, params}
}

const common = (view: GeneratorView | ListView) => ({
  uri: view.uri,
  cid: view.cid,
  route: routeTo(view.uri),
  avatar: view.avatar,
  description: new RichText({
    text: view.description ?? '',
    facets: structuredClone(view.descriptionFacets ?? []),
  }),
  creatorDid: view.creator.did,
  creatorHandle: view.creator.handle,
})

export function hydrateFeedGenerator(view: GeneratorView): FeedSourceFeedInfo {
  const by = sanitizeHandle(view.creator.handle, '@')
  return {
    ...common(view),
    type: 'feed',
    view,
    feedDescriptor: `feedgen|${view.uri}`,
    displayName: sanitizeDisplayName(view.displayName) || t`Feed by ${by}`,
    likeCount: view.likeCount,
    acceptsInteractions: view.acceptsInteractions,
    likeUri: view.viewer?.like,
    contentMode: view.contentMode,
  }
}

export function hydrateList(view: ListView): FeedSourceListInfo {
  const by = sanitizeHandle(view.creator.handle, '@')
  return {
    ...common(view),
    type: 'list',
    view,
    feedDescriptor: `list|${view.uri}`,
    displayName: sanitizeDisplayName(view.name) || t`List by ${by}`,
  }
}

/** An own feed in the form in which the network describes the others. */
export const viewOfMirvakFeed = (feed: FeedSourceFeedInfo): GeneratorView => ({
  uri: feed.uri,
  cid: feed.cid,
  did: feed.creatorDid,
  creator: {did: feed.creatorDid, handle: feed.creatorHandle},
  displayName: feed.displayName,
  description: feed.description.text,
  contentMode: feed.contentMode as GeneratorView['contentMode'],
  indexedAt: '',
})

/** The own backend's two feeds, which no network service describes. */
export function getMirvakFeedStub(uri: string): FeedSourceFeedInfo | undefined {
  if (!uri.includes(MIRVAK_FEED_GENERATOR_DID)) return
  const isWatch = uri === VIDEO_FEED_URI
  const own = isWatch ? VIDEO_FEED_URI : DISCOVER_FEED_URI
  return {
    type: 'feed',
    uri: own,
    feedDescriptor: `feedgen|${own}`,
    cid: '',
    route: {href: '/', name: 'Home', params: {}},
    avatar: '',
    displayName: isWatch ? t`Watch` : t`For You`,
    description: new RichText({
      text: isWatch
        ? t`Video posts from verified accounts`
        : t`Your personalized feed powered by Mirvak`,
    }),
    creatorDid: MIRVAK_FEED_GENERATOR_DID,
    creatorHandle: getHostnameFromUrl(MIRVAK_API_URL) ?? '',
    likeCount: 0,
    likeUri: '',
    contentMode: isWatch ? 'video' : undefined,
  }
}
