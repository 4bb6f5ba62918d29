/*
 * Reads the members of a list, page by page for a screen or all in one go, and edits the cached
 * pages after a change. The paged query, its invalidation and the edits share the key of `RQKEY`,
 * so they meet in the same entry. `add` and `remove` send nothing: they change the cache alone,
 * and need the uri of the item's record.
 */
import {type InfiniteData, type QueryClient, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {ListItemView} from '@/atproto/lexicon/graph'
import type {Output} from '@/atproto/lexicon/methods'
import {findProfiles} from '@/state/cache/finders'
import {accumulate} from '@/state/lists/queries/read-all'
import {findInPages, usePagedQuery} from '@/state/queries/paged'

type Page = Output<'app.zudi.graph.getList'>

const ROOT = 'list-members'
export const RQKEY = (uri: string) => [ROOT, uri]

/**
 * Without a uri the query stays disabled.
 */
export function useListMembersQuery(uri = '') {
  return usePagedQuery(
    RQKEY(uri),
    (agent, cursor) => agent.call('app.zudi.graph.getList', {list: uri, limit: 50, cursor}),
    {enabled: Boolean(uri)},
  )
}

/**
 * Asks the network itself, and neither reads nor fills the cached pages.
 */
export function getAllListMembers(agent: Agent, list: string): Promise<ListItemView[]> {
  return accumulate(async cursor => {
    const {data} = await agent.call('app.zudi.graph.getList', {list, limit: 100, cursor})
    return {cursor: data.cursor, items: data.items}
  })
}

export const invalidateListMembersQuery = ({
  queryClient,
  uri,
}: {
  queryClient: QueryClient
  uri: string
}) => queryClient.invalidateQueries({queryKey: RQKEY(uri)})

export const findAllProfilesInQueryData = findInPages<Page>(ROOT, ({items}) =>
  items.map(({subject}) => subject),
)

/** Shows at once who came into a list or left it: the network's service takes a moment to know. */
export function useChangeListMembers() {
  const queryClient = useQueryClient()
  const change = (uri: string, next: (items: ListItemView[], page: number) => ListItemView[]) => {
    // What is still on its way was read before the change.
    void queryClient.cancelQueries({queryKey: RQKEY(uri)})
    // A list that isn't cached stays so: an entry made here would look like the whole list.
    queryClient.setQueryData<InfiniteData<Page>>(
      RQKEY(uri),
      data =>
        data && {
          ...data,
          pages: data.pages.map((page, at) => ({...page, items: next(page.items, at)})),
        },
    )
  }
  return {
    add(list: string, item: string, did: string) {
      // The row needs a profile to show. If none is cached for this did, nothing is added.
      const [known] = findProfiles(queryClient, did)
      if (!known) return
      const subject = known as ListItemView['subject']
      // Only the first page gets the new item, or it would stand once on every loaded page.
      change(list, (items, page) => (page === 0 ? [{uri: item, subject}, ...items] : items))
    },
    remove(list: string, item: string) {
      // Matched by the uri of the item, not the did of the member, and looked for on all pages.
      change(list, items => items.filter(({uri}) => uri !== item))
    },
  }
}
