import {purge} from '@/lib/api/distribution/requests'
import type {Purged, PurgeWish} from '@/lib/api/distribution/types'
import {kindOf} from '@/lib/errors/kinds'
import {keepIntent} from '@/state/kept-intents'

const keep = keepIntent('distribution purge')

/**
 * The answer has the only copy of what is gone. Until that is `saved`, the same purge gets the same answer
 * again and deletes nothing more, also after a restart.
 */
export async function sendPurge(
  {scope, agentId}: PurgeWish,
  save: (answer: Purged) => Promise<unknown>,
): Promise<Purged> {
  const {requestKey, end} = keep({scope, agentId})
  try {
    const answer = await purge({scope, agentId, requestKey})
    await save(answer)
    end()
    return answer
  } catch (error) {
    if (kindOf(error) === 'refused') end()
    throw error
  }
}
