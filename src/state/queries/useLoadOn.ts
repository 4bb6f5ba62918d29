import {useState} from 'react'
import {useAskOn} from './useAskOn'

const PAGES_IN_A_ROW = 5

interface Paged {
  hasNextPage: boolean
  isFetchingNextPage: boolean
  isFetchNextPageError: boolean
  fetchNextPage: () => unknown
}

interface Options {
  /** How many things there are to see. */
  count: number
  /** So many fill the window. */
  enough: number
  pageCount: number
  /** The last page is not counted yet. */
  isBusy?: boolean
  query: Paged
  /** So many pages in a row at most. They are counted anew when `round` changes. */
  mostPages?: number
  round?: number
}

/** Pages can hold nothing to see: loads on until something comes, a few pages in a row at most. */
export function useLoadOn({
  count,
  enough,
  pageCount,
  isBusy = false,
  query,
  mostPages = PAGES_IN_A_ROW,
  round = 0,
}: Options) {
  const {hasNextPage, isFetchingNextPage, isFetchNextPageError, fetchNextPage} = query
  const [held, setWanted] = useState({count: enough, from: 0, round})
  // Fewer pages than before are a list that was loaded anew: it is as long as one that was just opened.
  const isNewRound = held.round !== round || pageCount < held.from
  const wanted = isNewRound ? {count: enough, from: Math.max(0, pageCount - 1), round} : held
  if (isNewRound) setWanted(wanted)
  const isShort =
    count < wanted.count &&
    pageCount > 0 &&
    pageCount - wanted.from <= mostPages &&
    hasNextPage &&
    !isFetchNextPageError
  const asks = isShort && !isFetchingNextPage && !isBusy
  useAskOn(asks, fetchNextPage)
  return {
    isLoadingOn: isShort || isFetchingNextPage,
    /** For the end of the list, which a short list tells with every drawing. */
    more: () =>
      setWanted(now =>
        now.count > count && now.from === pageCount
          ? now
          : {...now, count: count + 1, from: pageCount},
      ),
  }
}
