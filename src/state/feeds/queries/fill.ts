import {PAGE_SIZE} from '@/lib/feeds/limits'

const MOST_IN_A_ROW = 49

interface FillState {
  /** Posts that are shown. */
  count: number
  isRefreshing: boolean
  isFetchingNextPage: boolean
  canFetchMore: boolean
}

/**
 * Keeps a list filled when much of its pages is filtered away. Told of each change, it says whether
 * the next page is to be fetched at once, and gives up after many pages that didn't fill the list.
 */
export function createFilling() {
  let last = 0
  let wanted = 0
  let inARow = 0

  return ({count, isRefreshing, isFetchingNextPage, canFetchMore}: FillState): boolean => {
    if (count < last) wanted = count
    last = count
    if (isRefreshing) {
      wanted = PAGE_SIZE
    } else if (isFetchingNextPage) {
      // Also for a list that is just full: the page to come may be filtered away as a whole.
      if (count >= wanted) wanted = count + PAGE_SIZE
    } else if (canFetchMore) {
      if (count >= wanted) inARow = 0
      else if (inARow < MOST_IN_A_ROW) {
        inARow++
        return true
      }
    }
    return false
  }
}
