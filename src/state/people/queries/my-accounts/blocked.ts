import type {Agent} from '@/atproto/agent'
import type {Output} from '@/atproto/lexicon/methods'
import {findInPages, usePagedQuery} from '@/state/queries/paged'
import {PAGE, readAllOf} from './all-of'

const ROOT = 'my-blocked-accounts'
export const RQKEY = () => [ROOT]

export function useMyBlockedAccountsQuery() {
  return usePagedQuery(RQKEY(), (agent, cursor) =>
    agent.call('app.zudi.graph.getBlocks', {limit: 30, cursor}),
  )
}

export const ALL_BLOCKED = [ROOT, 'all']

/** Everybody whom the user blocks, by their DIDs. */
export const allBlocked = (agent: Agent) => ({
  queryKey: ALL_BLOCKED,
  queryFn: () =>
    readAllOf(async cursor => {
      const {data} = await agent.call('app.zudi.graph.getBlocks', {limit: PAGE, cursor})
      return {people: data.blocks, cursor: data.cursor}
    }),
})

export const findAllProfilesInQueryData = findInPages<Output<'app.zudi.graph.getBlocks'>>(
  ROOT,
  ({blocks}) => blocks,
)
