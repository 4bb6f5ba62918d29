import type {Agent} from '@/atproto/agent'
import type {Output} from '@/atproto/lexicon/methods'
import {findInPages, usePagedQuery} from '@/state/queries/paged'
import {PAGE, readAllOf} from './all-of'

const ROOT = 'my-muted-accounts'
export const RQKEY = () => [ROOT]

export function useMyMutedAccountsQuery() {
  return usePagedQuery(RQKEY(), (agent, cursor) =>
    agent.call('app.zudi.graph.getMutes', {limit: 30, cursor}),
  )
}

/** Everybody whom the user mutes, by their DIDs. */
export const allMuted = (agent: Agent) => ({
  queryKey: [...RQKEY(), 'all'],
  queryFn: () =>
    readAllOf(async cursor => {
      const {data} = await agent.call('app.zudi.graph.getMutes', {limit: PAGE, cursor})
      return {people: data.mutes, cursor: data.cursor}
    }),
})

export const findAllProfilesInQueryData = findInPages<Output<'app.zudi.graph.getMutes'>>(
  ROOT,
  ({mutes}) => mutes,
)
