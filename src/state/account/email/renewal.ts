import type {Agent} from '@/atproto/agent'
import type {Session} from '@/atproto/session-agent'
import {logger} from '@/logger'
import {onAppStateChange} from '@/platform/app-state'

/** Takes over what the service has agreed to, which holds whether or not the session can be renewed. */
export async function takeOver(agent: Agent, details: Partial<Session>) {
  if (!agent.session) return
  agent.session = {...agent.session, ...details}
  agent.persistSession?.('update', agent.session)
  await renewSession(agent)
}

/** Never fails: what does not work now is tried again when the app comes back to the front. */
async function renewSession(agent: Agent) {
  if (!agent.session) return
  try {
    await agent.resumeSession(agent.session)
  } catch (error) {
    logger.error('The session could not be renewed after a change of the account', {
      safeMessage: String(error),
    })
    const waiting = onAppStateChange(state => {
      if (state !== 'active') return
      waiting.remove()
      void renewSession(agent)
    })
  }
}
