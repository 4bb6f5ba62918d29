import {purge} from '@/lib/distribution/api/requests'
import type {Purged, PurgeWish} from '@/lib/distribution/api/types'
import {kindOf} from '@/lib/errors/kinds'
import {keepIntent, unansweredOf} from '@/state/kept-intents'

const FORM = 'distribution purge'
const keep = keepIntent(FORM)

/** The one whose copy never came. Its intent is called "agent 1a2b" or "everything". */
export function sentPurge(): PurgeWish | undefined {
  const [name] = unansweredOf(FORM)
  if (!name) return
  const [scope, agentId] = name.split(' ')
  return {scope: scope as PurgeWish['scope'], agentId}
}

/**
 * The answer has the only copy of what is gone. Until that is `saved`, the same purge gets the same answer
 * again and deletes nothing more, also after a restart.
 */
export async function sendPurge(
  {scope, agentId}: PurgeWish,
  save: (answer: Purged) => Promise<unknown>,
): Promise<Purged> {
  const {requestKey, isAgain, end} = keep({scope, agentId}, agentId ? `${scope} ${agentId}` : scope)
  try {
    const answer = await purge({scope, agentId, requestKey})
    await save(answer)
    end()
    return answer
  } catch (error) {
    // After an answer that was lost, a "no" does not tell what became of the first try.
    if (kindOf(error) === 'refused' && !isAgain) end()
    throw error
  }
}
