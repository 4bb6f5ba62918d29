import type {Agent} from '@/atproto/agent'
import {nextTid} from '@/atproto/ids/tid'
import {until} from '@/lib/async/retry'
import {writeAll} from '@/state/queries/write-all'

const FOLLOW = 'app.zudi.graph.follow'

/**
 * Follows many accounts at once. Gives the address of each follow record by DID, once the network's
 * service knows of them or had time to.
 */
export async function bulkWriteFollows(agent: Agent, dids: string[]): Promise<Map<string, string>> {
  const repo = agent.session?.did
  if (!repo) throw new Error('bulkWriteFollows failed: no session')
  const writes = dids.map(subject => ({
    $type: 'com.atproto.repo.applyWrites#create' as const,
    collection: FOLLOW,
    rkey: nextTid(),
    value: {$type: FOLLOW, subject, createdAt: new Date().toISOString()},
  }))
  await writeAll(agent, writes)
  await whenFollowsIndexed(agent, repo)
  return new Map(writes.map(({value, rkey}) => [value.subject, `at://${repo}/${FOLLOW}/${rkey}`]))
}

/** The follows are written by then: a read that fails is one that shows none yet. */
const whenFollowsIndexed = (agent: Agent, actor: string) =>
  until(
    5,
    1000,
    answer => !!answer?.data.follows.length,
    () => agent.call('app.zudi.graph.getFollows', {actor, limit: 1}),
  )
