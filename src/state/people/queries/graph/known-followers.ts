/*
 * Pages through followers known to the reader, 50 at a time.
 */
import type {Output} from '@/atproto/lexicon/methods'
import {findInPages, usePagedQuery} from '@/state/queries/paged'

const ROOT = 'profile-known-followers'
export const RQKEY = (actor: string) => [ROOT, actor]

/** Those of an account's followers whom the reader follows. */
export function useProfileKnownFollowersQuery(actor = '') {
  // The answer depends on who is reading, so it is asked of the session's own agent, with no turn
  // to the public service.
  return usePagedQuery(
    RQKEY(actor),
    (agent, cursor) => agent.call('app.zudi.graph.getKnownFollowers', {actor, limit: 50, cursor}),
    {enabled: Boolean(actor)},
  )
}

export const findAllProfilesInQueryData = findInPages<Output<'app.zudi.graph.getKnownFollowers'>>(
  ROOT,
  ({followers}) => followers,
)
