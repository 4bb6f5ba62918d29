import type {Agent} from '@/atproto/agent'
import type {ListView} from '@/atproto/lexicon/graph'
import {until} from '@/lib/async/retry'

/**
 * Waits until the network's service shows a change of a list, for about five seconds at most. A read
 * that fails gives the condition no list. The change is written by then, whatever comes of the wait.
 */
export const whenAppViewReady = (
  agent: Agent,
  uri: string,
  condition: (list: ListView | undefined) => boolean,
) =>
  until(
    5,
    1000,
    answer => condition(answer?.data.list),
    () => agent.call('app.zudi.graph.getList', {list: uri, limit: 1}),
  )
