/*
 * Reads the lists of one account page by page and hides what moderation filters. The request waits
 * for the moderation options, so nothing is shown unfiltered before they are known.
 */
import type {Output} from '@/atproto/lexicon/methods'
import {moderateUserList} from '@/atproto/moderation/decide'
import {useModerationOpts} from '@/state/moderation/options'
import {findInPages, usePagedQuery} from '@/state/queries/paged'

export const RQKEY_ROOT = 'profile-lists'
export const RQKEY = (actor: string) => [RQKEY_ROOT, actor]

/** The lists that an account made, without those that moderation keeps out of lists. */
export function useProfileListsQuery(actor: string, {enabled = true}: {enabled?: boolean} = {}) {
  const opts = useModerationOpts()
  return usePagedQuery(
    RQKEY(actor),
    (agent, cursor) => agent.call('app.zudi.graph.getLists', {actor, limit: 30, cursor}),
    {
      enabled: enabled && Boolean(opts),
      // Pages keep their other fields, the cursor among them, so a page whose lists are all hidden
      // still leads to the next.
      select: ({pages, pageParams}) => ({
        pageParams,
        pages: pages.map(page => ({
          ...page,
          lists: page.lists.filter(
            list => !opts || !moderateUserList(list, opts).ui('contentList').filter,
          ),
        })),
      }),
    },
  )
}

export const findAllProfilesInQueryData = findInPages<Output<'app.zudi.graph.getLists'>>(
  RQKEY_ROOT,
  ({lists}) => lists.map(({creator}) => creator),
)
