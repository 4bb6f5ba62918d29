import type {Agent} from '@/atproto/agent'
import {nextTid} from '@/atproto/ids/tid'
import {until} from '@/lib/async/retry'
import {writeAll} from '@/state/queries/write-all'

const FOLLOW = 'app.zudi.graph.follow'
const PER_CALL = 50

/**
 * Follows many accounts at once. Gives the address of each follow record by DID, once the network's
 * service knows of them or had time to. `written` has them as soon as they are written: what comes after
 * can fail. With the same map, a second try follows only the others.
 */
export async function bulkWriteFollows(
  agent: Agent,
  dids: string[],
  written = new Map<string, string>(),
): Promise<Map<string, string>> {
  const repo = agent.session?.did
  if (!repo) throw new Error('bulkWriteFollows failed: no session')
  const others = dids.filter(did => !written.has(did))
  for (let at = 0; at < others.length; at += PER_CALL) {
    const writes = others.slice(at, at + PER_CALL).map(subject => ({
      $type: 'com.atproto.repo.applyWrites#create' as const,
      collection: FOLLOW,
      rkey: nextTid(),
      value: {$type: FOLLOW, subject, createdAt: new Date().toISOString()},
    }))
    for (const {value, rkey} of await writeAll(agent, writes, PER_CALL)) {
      written.set(value.subject, `at://${repo}/${FOLLOW}/${rkey}`)
    }
  }
  await whenFollowsIndexed(agent, repo)
  return written
}

/** The follows are written by then: a read that fails is one that shows none yet. */
const whenFollowsIndexed = (agent: Agent, actor: string) =>
  until(
    5,
    1000,
    answer => !!answer?.data.follows.length,
    () => agent.call('app.zudi.graph.getFollows', {actor, limit: 1}),
  )
