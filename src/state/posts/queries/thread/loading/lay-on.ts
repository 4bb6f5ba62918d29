import type {QueryClient, QueryKey} from '@tanstack/react-query'
import {settleWithin} from '@/platform/settle'
import {whileSignedIn} from '@/state/cache/toggle'

/** What a thread is shown without for a moment, rather than later. */
const PATIENCE = 1000

/** Something to lay on a thread, as soon as it is known. */
export type Extra<Data> = Promise<(data: Data) => Data>

interface Laying<Data> {
  queryClient: QueryClient
  /** Where the thread will be cached. */
  queryKey: QueryKey
  /** What is known of the thread once it is there. */
  extras: (data: Data) => Extra<Data>[]
}

/**
 * Gives a thread with all that other servers tell about it within a second. What they tell later is laid
 * on the cached thread.
 */
export async function layOn<Data>(
  loading: Promise<Data>,
  {queryClient, queryKey, extras}: Laying<Data>,
): Promise<Data> {
  const isCurrent = whileSignedIn()
  const layLater = (lay: (data: Data) => Data) => {
    const updatedAt = queryClient.getQueryState(queryKey)?.dataUpdatedAt
    const change = (data: Data | undefined) => data && lay(data)
    if (isCurrent()) queryClient.setQueryData<Data>(queryKey, change, {updatedAt})
  }
  let data: Data = await loading
  const all = extras(data)
  const known = await Promise.all(all.map(extra => settleWithin(PATIENCE, extra, undefined)))
  for (const [i, lay] of known.entries()) {
    if (lay) data = lay(data)
    // The thread itself is cached a moment after this.
    else all[i].then(late => setTimeout(() => layLater(late))).catch(() => {})
  }
  return data
}
