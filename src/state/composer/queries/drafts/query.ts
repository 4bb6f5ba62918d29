/*
 * Keeps the account's drafts as one paged React Query entry, which the hook fills and the two
 * helpers edit or mark as stale. They meet through the shared key.
 */
import type {InfiniteData, QueryClient} from '@tanstack/react-query'
import {useAnalytics} from '@/state/analytics/analytics'
import {ensureMediaCachePopulated} from '@/state/composer/drafts/media/store'
import {type DraftSummary, draftViewToSummary} from '@/state/composer/drafts/summary'
import {usePagedQuery} from '@/state/queries/paged'

export const RQKEY = () => ['drafts']

interface Page {
  cursor?: string
  drafts: DraftSummary[]
}

/** The account's drafts, page by page. */
export function useDraftsQuery() {
  const analytics = useAnalytics()
  return usePagedQuery<Page>(RQKEY(), async (agent, cursor) => {
    // Filled before the summaries are made, since these tell whether a draft's files are missing
    // here.
    await ensureMediaCachePopulated()
    const {data} = await agent.call('app.zudi.draft.getDrafts', {cursor})
    const drafts = data.drafts.map(view => draftViewToSummary({view, analytics}))
    return {data: {cursor: data.cursor, drafts}}
  })
}

/** The draft's row leaves before the list is asked for again. */
export function takeDraftFromList(queryClient: QueryClient, draftId: string) {
  queryClient.setQueryData<InfiniteData<Page>>(RQKEY(), data => {
    const without = (page: Page) => ({
      ...page,
      drafts: page.drafts.filter(({id}) => id !== draftId),
    })
    // Without a loaded list this returns undefined, and React Query then leaves the cache
    // untouched.
    return data && {...data, pages: data.pages.map(without)}
  })
}

export const refreshDrafts = (queryClient: QueryClient) =>
  void queryClient.invalidateQueries({queryKey: RQKEY()})
