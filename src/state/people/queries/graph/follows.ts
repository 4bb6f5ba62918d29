/*
 * Pages through the accounts that somebody follows, with the public service to fall back on after
 * a refusal.
 */
import type {Output} from '@/atproto/lexicon/methods'
import {STALE} from '@/state/queries'
import {findInPages, usePagedQuery} from '@/state/queries/paged'
import {orPublicly} from './refusal'

const ROOT = 'profile-follows'
export const RQKEY = (actor: string) => [ROOT, actor]

export type FollowsPage = Output<'app.zudi.graph.getFollows'>

/** Whom an account follows. */
export function useProfileFollowsQuery(actor = '', {limit}: {limit?: number} = {}) {
  // Without an actor nothing is fetched. A limit of 0 gives 30, as a missing one does, because ||
  // passes over both.
  return usePagedQuery(
    RQKEY(actor),
    (agent, cursor) =>
      orPublicly(agent, agent =>
        agent.call('app.zudi.graph.getFollows', {actor, limit: limit || 30, cursor}),
      ),
    {enabled: Boolean(actor), staleTime: STALE.MINUTES.ONE},
  )
}

export const findAllProfilesInQueryData = findInPages<FollowsPage>(ROOT, ({follows}) => follows)
