import type {FeedDisplayPage, FeedDisplaySlice} from '@/state/queries/post-feed/types'

export interface SliceItemRow {
  type: 'sliceItem'
  key: string
  slice: FeedDisplaySlice
  indexInSlice: number
  showReplyTo: boolean
}

/** What stands among the posts beside them. */
type GuestType = 'ageAssuranceBanner' | 'interstitialProgressGuide' | 'interstitialTrending'

type PlainType =
  | 'loading'
  | 'empty'
  | 'error'
  | 'loadMoreError'
  | 'feedShutdownMsg'
  | 'fallbackMarker'
  | 'showLessFollowup'
  | GuestType

export type FeedRow =
  | SliceItemRow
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
}

/** A row that is no post, before the slice with this number. A shorter feed does without it. */
export interface Guest {
  type: GuestType
  before: number
}

const plain = (type: PlainType, key: string = type): FeedRow => ({type, key})

export function buildFeedRows(state: FeedListState): FeedRow[] {
  const {pages, isError, isNextPageError, isFilling, isShutdown, fewerLike, guests = []} = state
  if (isShutdown) return [plain('feedShutdownMsg')]
  const slices = pages?.flatMap(page => page.slices) ?? []
  if (!slices.length) {
    if (isError && !isNextPageError) return [plain('error')]
    if (isNextPageError) return [plain('loadMoreError')]
    return [plain(pages && !isFilling ? 'empty' : 'loading')]
  }
  const rows = slices.flatMap((slice, i) => [
    ...guests.filter(({before}) => before === i).map(({type}) => rowOfGuest[type]),
    ...rowsOfSlice(slice, fewerLike),
  ])
  return isNextPageError ? [...rows, plain('loadMoreError')] : rows
}

const rowOfGuest = {
  ageAssuranceBanner: plain('ageAssuranceBanner'),
  interstitialProgressGuide: plain('interstitialProgressGuide'),
  interstitialTrending: plain('interstitialTrending'),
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
