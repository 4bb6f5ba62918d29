import type {Output} from '@/atproto/lexicon/methods'
import {findInPages, usePagedQuery} from '@/state/queries/paged'

const ROOT = 'my-muted-accounts'
export const RQKEY = () => [ROOT]

export function useMyMutedAccountsQuery() {
  return usePagedQuery(RQKEY(), (agent, cursor) =>
    agent.call('app.zudi.graph.getMutes', {limit: 30, cursor}),
  )
}

export const findAllProfilesInQueryData = findInPages<Output<'app.zudi.graph.getMutes'>>(
  ROOT,
  ({mutes}) => mutes,
)
