import type {Agent} from '@/atproto/agent'
import {anything} from '@/atproto/lexicon/read'
import {currentAccount} from '@/state/session/current-account'
import {readUnsent} from '../unsent'

// Nobody gets what was written in a conversation that was left. Most people have nothing there, and load no outbox.

export async function forgetWritten(did: string, conversationId: string) {
  if (!readUnsent(did, 'own', anything).length) return
  const {outboxOf} = await import('../own/outbox')
  if (currentAccount.get()?.did === did) outboxOf(did).forget(conversationId)
}

/** On the network's chat. */
export async function forgetQueued(agent: Agent, convoId: string) {
  const did = agent.assertDid
  if (!readUnsent(did, 'network', anything).length) return
  const {queueOf} = await import('../network/queue')
  if (currentAccount.get()?.did === did) queueOf(agent, convoId).forget()
}
