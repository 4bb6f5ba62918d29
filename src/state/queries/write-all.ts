import type {Agent} from '@/atproto/agent'
import type {Write} from '@/atproto/lexicon/repo'

/** Writes many records of the account, some at a time, one call after the other. */
export async function writeAll(agent: Agent, writes: Write[], perCall = 50) {
  for (let at = 0; at < writes.length; at += perCall) {
    await agent.call('com.atproto.repo.applyWrites', {
      repo: agent.assertDid,
      writes: writes.slice(at, at + perCall),
    })
  }
}
