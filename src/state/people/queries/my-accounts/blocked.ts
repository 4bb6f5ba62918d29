import type {Output} from '@/atproto/lexicon/methods'
import {findInPages, usePagedQuery} from '@/state/queries/paged'

const ROOT = 'my-blocked-accounts'
export const RQKEY = () => [ROOT]

export function useMyBlockedAccountsQuery() {
  return usePagedQuery(RQKEY(), (agent, cursor) =>
    agent.call('app.zudi.graph.getBlocks', {limit: 30, cursor}),
  )
}

export const findAllProfilesInQueryData = findInPages<Output<'app.zudi.graph.getBlocks'>>(
  ROOT,
  ({blocks}) => blocks,
)
