import type {Agent} from '@/atproto/agent'
import type {Write} from '@/atproto/lexicon/repo'
import {kindOf} from '@/lib/errors/kinds'

/** The calls of an account that may have been heard, by what they say: nobody answered. */
const inDoubt = new WeakMap<Agent, Map<string, Write[]>>()

/**
 * Writes many records of the account, some at a time, one call after the other. Gives them with the keys that
 * they have: those of an earlier try where its answer was lost.
 */
export async function writeAll<One extends Write>(
  agent: Agent,
  writes: One[],
  perCall = 50,
): Promise<One[]> {
  const written: One[] = []
  for (let at = 0; at < writes.length; at += perCall) {
    written.push(...(await writeOnce(agent, writes.slice(at, at + perCall))))
  }
  return written
}

async function writeOnce<One extends Write>(agent: Agent, some: One[]): Promise<One[]> {
  const doubts = inDoubt.get(agent) ?? new Map<string, Write[]>()
  inDoubt.set(agent, doubts)
  const content = contentOf(some)
  const tried = doubts.get(content) as One[] | undefined
  const writes = tried ?? some
  if (!tried || !(await isDone(agent, tried))) {
    try {
      await agent.call('com.atproto.repo.applyWrites', {repo: agent.assertDid, writes})
    } catch (error) {
      const kind = kindOf(error)
      if (kind !== 'offline' && kind !== 'trouble') throw error
      doubts.set(content, writes)
      if (!(await isDone(agent, writes).catch(() => false))) throw error
    }
  }
  doubts.delete(content)
  return writes
}

/** What is the same when somebody tries again: a new record has another key and time by then. */
const contentOf = (writes: Write[]) =>
  JSON.stringify(
    writes.map(write =>
      write.$type === 'com.atproto.repo.applyWrites#create' ? {...write, rkey: undefined} : write,
    ),
    (key, value) => (key === 'createdAt' ? undefined : value),
  )

/** A call does all or nothing: one record tells whether it was heard. A second try would write each twice. */
async function isDone(agent: Agent, [first]: Write[]) {
  if (!first?.rkey) return false
  const {collection, rkey, $type} = first
  const found = await agent.findRecord({repo: agent.assertDid, collection, rkey})
  return $type === 'com.atproto.repo.applyWrites#delete' ? !found : !!found
}
