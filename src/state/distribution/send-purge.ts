import {registerKept} from '@/base/account-scope'
import {purge} from '@/lib/distribution/api/requests'
import type {Purged, PurgeWish} from '@/lib/distribution/api/types'
import {kindOf} from '@/lib/errors/kinds'
import {keepIntent, unansweredOf} from '@/state/kept-intents'
import {ownerNow} from '@/state/session/current-account'

const FORM = 'distribution purge'
const keep = keepIntent(FORM)

/** The one whose copy never came. Its intent is called "agent 1a2b" or "everything". */
export function sentPurge(): PurgeWish | undefined {
  const [name] = unansweredOf(FORM)
  if (!name) return
  const [scope, agentId] = name.split(' ')
  return {scope: scope as PurgeWish['scope'], agentId}
}

/** Answers whose copy could not be saved yet, by their account and the names of their intents. */
const unsaved = new Map<string, Purged>()
registerKept('unsaved copies of the register', did => {
  for (const key of unsaved.keys()) if (key.startsWith(`${did} `)) unsaved.delete(key)
})

/**
 * The answer has the only copy of what is gone. Until that is saved, the next try of the same purge saves it and sends
 * nothing. After a restart, or where the answer was lost, the backend is asked for it again, by the same key.
 */
export async function sendPurge(
  {scope, agentId}: PurgeWish,
  save: (answer: Purged) => Promise<unknown>,
): Promise<Purged> {
  const name = agentId ? `${scope} ${agentId}` : scope
  const {requestKey, isAgain, end} = keep({scope, agentId}, name)
  const place = `${ownerNow()} ${name}`
  try {
    const answer = unsaved.get(place) ?? (await purge({scope, agentId, requestKey}))
    unsaved.set(place, answer)
    await save(answer)
    unsaved.delete(place)
    end()
    return answer
  } catch (error) {
    // After an answer that was lost, a "no" does not tell what became of the first try.
    if (kindOf(error) === 'refused' && !isAgain) end()
    throw error
  }
}
