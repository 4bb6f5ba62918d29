import {
  type InfiniteData,
  type QueryCache,
  type QueryKey,
  useQueryClient,
} from '@tanstack/react-query'
import {useSyncExternalStore} from 'react'
import type {FeedDescriptor} from '@/lib/feeds/api/descriptor'
import {RQKEY_ROOT} from '@/state/feeds/queries/keys'
import type {FeedPageRecord} from '@/state/feeds/queries/types'

type GridData = InfiniteData<FeedPageRecord>

/** Whether a query reads the suggestions, which the explore page shows as a grid. */
export const isSuggestedFeedKey = ([root, feed]: QueryKey) =>
  root === RQKEY_ROOT && (feed as FeedDescriptor).endsWith('|suggested')

interface Reader {
  read: () => GridData | undefined
  subscribe: (listener: () => void) => () => void
}

const readers = new WeakMap<QueryCache, Reader>()

/** Reads what the grid has loaded last, and asks for nothing. */
function readerFor(cache: QueryCache): Reader {
  const known = readers.get(cache)
  if (known) return known
  const reader: Reader = {
    read() {
      const loaded = cache
        .findAll({queryKey: [RQKEY_ROOT], predicate: ({queryKey}) => isSuggestedFeedKey(queryKey)})
        .filter(({state}) => (state.data as GridData | undefined)?.pages.length)
        .sort((one, other) => other.state.dataUpdatedAt - one.state.dataUpdatedAt)
      return loaded[0]?.state.data as GridData | undefined
    },
    subscribe: listener =>
      cache.subscribe(({query}) => {
        if (isSuggestedFeedKey(query.queryKey)) listener()
      }),
  }
  readers.set(cache, reader)
  return reader
}

const NOTHING: Reader = {read: () => undefined, subscribe: () => () => {}}

export function useSuggestedGridData(enabled: boolean) {
  const cache = useQueryClient().getQueryCache()
  const {subscribe, read} = enabled ? readerFor(cache) : NOTHING
  return useSyncExternalStore(subscribe, read, read)
}
