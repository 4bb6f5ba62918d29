import type {Agent} from '@/atproto/agent'
import {getAllListMembers} from '@/state/lists/queries/list-members/query'
import {accumulate} from '@/state/lists/queries/read-all'
import {PAGE} from './all-of'

/** First element of the keys of whom the user avoids by a list. */
export const LISTED = 'avoided-by-list'

const METHODS = {
  blocked: 'app.zudi.graph.getListBlocks',
  muted: 'app.zudi.graph.getListMutes',
} as const

/** Everybody on the lists that the user blocks or mutes, by their DIDs: no other answer names them. */
export const allListed = (agent: Agent, how: keyof typeof METHODS) => ({
  queryKey: [LISTED, how],
  queryFn: async (): Promise<ReadonlySet<string>> => {
    const lists = await accumulate(async cursor => {
      const {data} = await agent.call(METHODS[how], {limit: PAGE, cursor})
      return {items: data.lists, cursor: data.cursor}
    })
    const members = await Promise.all(lists.map(({uri}) => getAllListMembers(agent, uri)))
    const dids = new Set(members.flat().map(({subject}) => subject.did))
    // The user can be on a list of somebody else's, too.
    dids.delete(agent.assertDid)
    return dids
  },
})
