import type {Agent} from '@/atproto/agent'
import type {Write} from '@/atproto/lexicon/repo'
import {isXrpcError, NO_ANSWER} from '@/atproto/xrpc'

/** Writes many records of the account, some at a time, one call after the other. */
export async function writeAll(agent: Agent, writes: Write[], perCall = 50) {
  const repo = agent.assertDid
  for (let at = 0; at < writes.length; at += perCall) {
    const some = writes.slice(at, at + perCall)
    try {
      await agent.call('com.atproto.repo.applyWrites', {repo, writes: some})
    } catch (error) {
      const isLost = isXrpcError(error) && error.status === NO_ANSWER
      if (!isLost || !(await isDone(agent, some).catch(() => false))) throw error
    }
  }
}

/** A call does all or nothing: one record tells whether it was heard. A second try would write each twice. */
async function isDone(agent: Agent, [first]: Write[]) {
  if (!first?.rkey) return false
  const {collection, rkey, $type} = first
  const found = await agent.findRecord({repo: agent.assertDid, collection, rkey})
  return $type === 'com.atproto.repo.applyWrites#delete' ? !found : !!found
}
