/*
 * Gathers the account's lists from one to three paged sources into one array without duplicates.
 * The sources are read side by side, each to its end or to the page limit, and if one fails the
 * whole query fails. Each filter has its own cache entry under a common root.
 */
import {type QueryClient, useQuery} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {ListPurpose, ListView} from '@/atproto/lexicon/graph'
import {STALE} from '@/state/queries'
import {useAgent, useSession} from '@/state/session'
import {accumulate} from './read-all'

/** "mod" and "all-including-subscribed" hold the lists of others, too, that the account mutes or blocks. */
export type MyListsFilter = 'all' | 'curate' | 'mod' | 'all-including-subscribed'

const ROOT = 'my-lists'
export const RQKEY = (filter: MyListsFilter) => [ROOT, filter]

const PURPOSES: Partial<Record<MyListsFilter, ListPurpose>> = {
  curate: 'app.zudi.graph.defs#curatelist',
  mod: 'app.zudi.graph.defs#modlist',
}

export function useMyListsQuery(filter: MyListsFilter) {
  const agent = useAgent()
  const {hasSession} = useSession()
  return useQuery({
    queryKey: RQKEY(filter),
    enabled: hasSession,
    staleTime: STALE.MINUTES.ONE,
    queryFn: () => readMyLists(agent, filter),
  })
}

async function readMyLists(agent: Agent, filter: MyListsFilter): Promise<ListView[]> {
  type Page = Promise<{data: {cursor?: string; lists: ListView[]}}>
  const all = (read: (paging: {limit: number; cursor?: string}) => Page) =>
    accumulate(async cursor => {
      const {data} = await read({limit: 50, cursor})
      return {cursor: data.cursor, items: data.lists}
    })

  const actor = agent.assertDid
  const readers = [all(paging => agent.call('app.zudi.graph.getLists', {actor, ...paging}))]
  if (filter === 'mod' || filter === 'all-including-subscribed') {
    readers.push(
      all(paging => agent.call('app.zudi.graph.getListMutes', paging)),
      all(paging => agent.call('app.zudi.graph.getListBlocks', paging)),
    )
  }
  // Both filters that begin with "all" have no purpose here and let every list through.
  const purpose = PURPOSES[filter]
  const found = new Map<string, ListView>()
  for (const list of (await Promise.all(readers)).flat()) {
    const fits = !purpose || list.purpose === purpose
    // Own lists come first in the array, so a list that is both owned and muted keeps its place
    // and its copy from there.
    if (fits && !found.has(list.uri)) found.set(list.uri, list)
  }
  return [...found.values()]
}

export function invalidate(queryClient: QueryClient, filter?: MyListsFilter) {
  // The bare root is a prefix of every key, so without a filter all of them are invalidated.
  return queryClient.invalidateQueries({queryKey: filter ? RQKEY(filter) : [ROOT]})
}
