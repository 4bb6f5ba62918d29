import {isMasonryGridPost} from '@/components/feeds/masonry/layout'
import type {FeedDisplayItem, FeedDisplayPage, FeedDisplaySlice} from '@/state/feeds/queries/types'

export interface SliceItemRow {
  type: 'sliceItem'
  key: string
  slice: FeedDisplaySlice
  indexInSlice: number
  showReplyTo: boolean
}

/** A post in a grid, and how its feed served it. */
export type GridItem = FeedDisplayItem & Pick<FeedDisplaySlice, 'feedContext' | 'reqId'>

interface GridRow {
  type: 'videoMasonryGrid'
  key: string
  items: GridItem[]
}

/** What stands among the posts beside them. */
type GuestType =
  | 'ageAssuranceBanner'
  | 'composerPrompt'
  | 'newPosts'
  | 'interstitialProgressGuide'
  | 'liveEventFeedsAndTrendingBanner'
  | 'interstitialTrending'
  | 'interstitialTrendingVideos'

type PlainType =
  | 'loading'
  | 'empty'
  | 'error'
  | 'loadMoreError'
  | 'feedShutdownMsg'
  | 'fallbackMarker'
  | 'showLessFollowup'
  | 'videoMasonryGridPlaceholder'
  | GuestType

export type FeedRow =
  | SliceItemRow
  | GridRow
  | {type: 'sliceViewFullThread'; key: string; uri: string}
  | {type: PlainType; key: string}

export interface FeedListState {
  /** Nothing before the first answer. */
  pages: readonly FeedDisplayPage[] | undefined
  isError: boolean
  isNextPageError: boolean
  /** More pages are on their way to fill a list of which nothing is left yet. */
  isFilling: boolean
  isShutdown: boolean
  /** Posts of which the reader has asked to see less. */
  fewerLike: ReadonlySet<string>
  /** What stands among the posts beside them. */
  guests?: readonly Guest[]
  /** The posts stand in a grid, and not one under another. */
  grid?: {isFetchingNextPage: boolean}
}

/** A row that is no post, before the slice with this number. A shorter feed does without it. */
export interface Guest {
  type: GuestType
  before: number
}

const plain = (type: PlainType, key: string = type): FeedRow => ({type, key})

export function buildFeedRows(state: FeedListState): FeedRow[] {
  const {pages, isError, isNextPageError, isFilling, isShutdown, fewerLike, guests = []} = state
  const {grid} = state
  if (isShutdown) return [plain('feedShutdownMsg')]
  const slices = pages?.flatMap(page => page.slices) ?? []
  const guestsAt = (place: number) =>
    guests.filter(({before}) => before === place).map(({type}) => rowOfGuest[type])
  const tiles = grid && pages?.map(gridOfPage).filter(({items}) => items.length)
  if (!(tiles ?? slices).length) {
    if (isError && !isNextPageError) return [plain('error')]
    if (isNextPageError) return [plain('loadMoreError')]
    return pages && !isFilling ? [...guestsAt(0), EMPTY] : [plain('loading')]
  }
  // A home feed that goes over to suggestions at once has nothing of its own, so nothing was seen.
  const isBare = slices[0]?.isFallbackMarker
  const rows: FeedRow[] =
    tiles ??
    slices.flatMap((slice, i) => [
      ...guestsAt(i),
      ...(i === 0 && isBare ? [EMPTY] : rowsOfSlice(slice, fewerLike)),
    ])
  if (grid?.isFetchingNextPage) return [...rows, plain('videoMasonryGridPlaceholder')]
  return isNextPageError ? [...rows, plain('loadMoreError')] : rows
}

const EMPTY = plain('empty')

const rowOfGuest = {
  ageAssuranceBanner: plain('ageAssuranceBanner'),
  composerPrompt: plain('composerPrompt'),
  newPosts: plain('newPosts'),
  interstitialProgressGuide: plain('interstitialProgressGuide'),
  liveEventFeedsAndTrendingBanner: plain('liveEventFeedsAndTrendingBanner'),
  interstitialTrending: plain('interstitialTrending'),
  interstitialTrendingVideos: plain('interstitialTrendingVideos'),
}

const knownGrids = new WeakMap<FeedDisplayPage, GridRow>()

/** The posts of a page that have something to see, without the threads around them. */
function gridOfPage(page: FeedDisplayPage): GridRow {
  let row = knownGrids.get(page)
  if (!row) {
    const items = page.slices.flatMap(({items, feedPostUri, feedContext, reqId}) =>
      items
        .filter(({uri, post}) => uri === feedPostUri && isMasonryGridPost(post))
        .map(item => ({...item, feedContext, reqId})),
    )
    row = {type: 'videoMasonryGrid', key: `grid-${items[0]?.uri}`, items}
    knownGrids.set(page, row)
  }
  return row
}

const known = new WeakMap<FeedDisplaySlice, FeedRow[]>()

/** A slice keeps its row objects, so that a list that grows draws only what is new. */
function rowsOfSlice(slice: FeedDisplaySlice, fewerLike: ReadonlySet<string>): FeedRow[] {
  let rows = known.get(slice)
  if (!rows) {
    rows = slice.isFallbackMarker
      ? [plain('fallbackMarker', slice._reactKey)]
      : slice.items.map((item, indexInSlice) => ({
          type: 'sliceItem',
          key: item._reactKey,
          slice,
          indexInSlice,
          showReplyTo: indexInSlice === 0,
        }))
    if (slice.isIncompleteThread && slice.items.length > 2) {
      const {uri} = slice.items[0]
      rows.splice(1, 0, {type: 'sliceViewFullThread', key: `${slice._reactKey}-full`, uri})
    }
    known.set(slice, rows)
  }
  if (!fewerLike.size) return rows
  return rows.flatMap(row =>
    row.type === 'sliceItem' && fewerLike.has(row.slice.items[row.indexInSlice].uri)
      ? [row, plain('showLessFollowup', `${row.key}-less`)]
      : [row],
  )
}

export const isThreadParentAt = (items: readonly unknown[], index: number) =>
  index >= 0 && index < items.length - 1

export const isThreadChildAt = (items: readonly unknown[], index: number) =>
  index > 0 && index < items.length
