/*
 * Pages through an account's followers, 30 at a time.
 */
import type {Output} from '@/atproto/lexicon/methods'
import {findInPages, usePagedQuery} from '@/state/queries/paged'
import {orPublicly} from './refusal'

const ROOT = 'profile-followers'
export const RQKEY = (actor: string) => [ROOT, actor]

/**
 * The inner agent has to make the call: after a refusal it is the public one, and the outer would
 * ask the same service again.
 */
export function useProfileFollowersQuery(actor = '') {
  return usePagedQuery(
    RQKEY(actor),
    (agent, cursor) =>
      orPublicly(agent, agent =>
        agent.call('app.zudi.graph.getFollowers', {actor, limit: 30, cursor}),
      ),
    {enabled: Boolean(actor)},
  )
}

export const findAllProfilesInQueryData = findInPages<Output<'app.zudi.graph.getFollowers'>>(
  ROOT,
  ({followers}) => followers,
)
