/*
 * Turns the state of the saved feeds, the popular feeds and a search into one flat list of keyed
 * rows. Nothing is fetched here: feedsRows takes the query states as plain input, and calls
 * savedRows and discoverRows for the two sections. Each of those tests its cases in a fixed order
 * and returns at the first that fits, so the order of the tests decides what wins. A failed read
 * becomes a row in its own section and leaves the other section standing.
 */
import type {GeneratorView} from '@/atproto/lexicon/feed'
import {cleanError} from '@/lib/errors/texts'
import type {SavedFeedSource, SavedFeeds} from '@/state/feeds/queries/source/saved'

type PlainType =
  | 'savedFeedsHeader'
  | 'savedFeedPlaceholder'
  | 'noFollowingFeed'
  | 'savedFeedNoResults'
  | 'popularFeedsHeader'
  | 'popularFeedsLoading'
  | 'popularFeedsLoadingMore'
  | 'popularFeedsNoResults'

export type FeedsRow = {key: string} & (
  | {type: PlainType}
  | {type: 'error'; error: string}
  | {type: 'savedFeed'; savedFeed: SavedFeedSource}
  | {type: 'popularFeed'; feedUri: string; feed: GeneratorView}
)

interface Inputs {
  hasSession: boolean
  saved: {data?: SavedFeeds; isPlaceholderData: boolean; error: unknown}
  popular: {
    data?: {pages: {feeds: GeneratorView[]}[]}
    isFetching: boolean
    isFetchingNextPage: boolean
    error: unknown
  }
  search: {isActive: boolean; data?: GeneratorView[]; isPending: boolean; error: unknown}
}

/** While it is not known how many feeds are saved. */
const PLACEHOLDERS = 8

/**
 * The type doubles as the key, so such a row can stand once in a list. The placeholders repeat and
 * therefore number their own keys.
 */
const plain = (type: PlainType): FeedsRow => ({key: type, type})

const failure = (key: string, error: unknown): FeedsRow => ({
  key,
  type: 'error',
  error: cleanError(error),
})

/** The page of feeds, top to bottom: the reader's own first, then what there is to discover. */
export function feedsRows({hasSession, saved, popular, search}: Inputs): FeedsRow[] {
  // With a session, discovery waits until the height of the upper section can be foreseen.
  // Placeholder data with a count of 3 is enough, as three placeholders hold the place; a count of
  // 0 or no data is not.
  const isSavedKnown = !saved.isPlaceholderData || Boolean(saved.data?.count)
  return [
    ...(hasSession ? [plain('savedFeedsHeader'), ...savedRows(saved)] : []),
    ...(!hasSession || isSavedKnown
      ? [plain('popularFeedsHeader'), ...discoverRows(popular, search)]
      : []),
  ]
}

function savedRows({data, isPlaceholderData, error}: Inputs['saved']): FeedsRow[] {
  if (error) return [failure('savedFeedsError', error)]
  const {count = 0, feeds = []} = data ?? {}
  // A count of 5 gives five placeholders. A count of 0 falls back to PLACEHOLDERS because of ||,
  // where ?? would keep the 0 and draw none.
  if (isPlaceholderData && !feeds.length) {
    return Array.from({length: count || PLACEHOLDERS}, (_, index) => ({
      key: `savedFeedPlaceholder${index}`,
      type: 'savedFeedPlaceholder',
    }))
  }
  if (!feeds.length) return [plain('savedFeedNoResults')]
  // Each filter keeps the order it finds: a, b (pinned), c (pinned) becomes b, c, a.
  const inOrder = [
    ...feeds.filter(({config}) => config.pinned),
    ...feeds.filter(({config}) => !config.pinned),
  ]
  // The uri is left empty in the key where a saved feed has no view; the config id still tells
  // such rows apart.
  return [
    ...inOrder.map(
      (savedFeed): FeedsRow => ({
        key: `savedFeed:${savedFeed.view?.uri ?? ''}:${savedFeed.config.id}`,
        type: 'savedFeed',
        savedFeed,
      }),
    ),
    ...(feeds.some(({type}) => type === 'timeline') ? [] : [plain('noFollowingFeed')]),
  ]
}

function discoverRows(popular: Inputs['popular'], search: Inputs['search']): FeedsRow[] {
  // An active search takes the place of the popular list, errors included. Missing data counts as
  // loading, which covers the time between the first letter and the first request.
  if (search.isActive) {
    if (search.error) return [failure('popularFeedsError', search.error)]
    if (search.isPending || !search.data) return [plain('popularFeedsLoading')]
    return search.data.length ? cards(search.data) : [plain('popularFeedsNoResults')]
  }
  const {data, error, isFetching, isFetchingNextPage} = popular
  const known = data ? cards(data.pages.flatMap(({feeds}) => feeds)) : []
  // What was read before a page failed stays.
  if (error) return [...known, failure('popularFeedsError', error)]
  if (isFetchingNextPage) return [...known, plain('popularFeedsLoadingMore')]
  // Known feeds stay on the page while they are fetched again; the loading row is for an empty
  // list.
  if (known.length) return known
  return [plain(isFetching ? 'popularFeedsLoading' : 'popularFeedsNoResults')]
}

/** A feed that rose while the pages were read stands on two of them. */
function cards(feeds: GeneratorView[]): FeedsRow[] {
  // The Map keeps one entry for each uri, so no two rows share a key. A repeated uri keeps its
  // first place but takes the later view: A1, B, A2 becomes A2, B.
  return [...new Map(feeds.map(feed => [feed.uri, feed])).values()].map(feed => ({
    key: `popularFeed:${feed.uri}`,
    type: 'popularFeed',
    feedUri: feed.uri,
    feed,
  }))
}
