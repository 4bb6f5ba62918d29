import type {Agent} from '@/atproto/agent'
import {isAppViewActorRefusal} from '@/lib/api/mirvak/pdsFallback'
import {getSharedPublicAgent} from '@/state/session/agent/agent'

/** Asks the public service, without a session, when the account's own refuses to speak of somebody. */
export async function orPublicly<T>(agent: Agent, ask: (agent: Agent) => Promise<T>): Promise<T> {
  try {
    return await ask(agent)
  } catch (error) {
    if (!isAppViewActorRefusal(error)) throw error
    return ask(getSharedPublicAgent())
  }
}
