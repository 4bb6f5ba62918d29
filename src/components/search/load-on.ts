import {useEffect, useState} from 'react'

const MOST_IN_A_ROW = 5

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
  /** What the last page brought is not known yet. */
  isBusy?: boolean
  query: Paged
}

/** Pages can hold nothing to see: loads on until something comes, a few pages in a row at most. */
export function useLoadOn({count, enough, pageCount, isBusy = false, query}: Options) {
  const {hasNextPage, isFetchingNextPage, isFetchNextPageError, fetchNextPage} = query
  const [wanted, setWanted] = useState({count: enough, from: 0})
  const isShort =
    count < wanted.count &&
    pageCount > 0 &&
    pageCount - wanted.from <= MOST_IN_A_ROW &&
    hasNextPage &&
    !isFetchNextPageError
  const asks = isShort && !isFetchingNextPage && !isBusy
  useEffect(() => {
    if (asks) void fetchNextPage()
  }, [asks, fetchNextPage])
  return {
    isLoadingOn: isShort || isFetchingNextPage,
    /** For the end of the list, which a short list tells with every drawing. */
    more: () =>
      setWanted(now =>
        now.count > count && now.from === pageCount ? now : {count: count + 1, from: pageCount},
      ),
  }
}
