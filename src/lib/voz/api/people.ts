/*
 * Finds out which of many people play here. The DIDs are cut into batches, all batches are posted
 * at once, and each reply becomes a set against which its own batch is checked. One failed batch
 * fails the whole answer.
 */
import {hasProp, isRecord} from '@/base/values'
import {getMirvakApiClient, MirvakApiError} from '@/lib/api/mirvak/client'
import {SIG_API_PATH} from '@/lib/voz/engine/protocol'

/** Who plays here is asked of so many people at once, in so many requests. */
export const SIG_ON_SIG = {path: `${SIG_API_PATH}/people/on-sig`, max: 50, calls: 3}

interface Asker {
  post(path: string, body: unknown): Promise<unknown>
}

/**
 * Duplicates go first, so they use up no room. At most 150 different DIDs are asked: 120 make
 * batches of 50, 50 and 20, and whoever comes after the 150th is missing from the map, not false.
 */
export function onSigCalls(dids: readonly string[]): string[][] {
  const {max, calls} = SIG_ON_SIG
  const asked = [...new Set(dids)].slice(0, max * calls)
  return Array.from({length: Math.ceil(asked.length / max)}, (_, at) =>
    asked.slice(at * max, (at + 1) * max),
  )
}

export function readOnSig(reply: unknown): Set<string> {
  const body = hasProp(reply, 'success') && hasProp(reply, 'data') ? reply.data : reply
  const on = isRecord(body) && Array.isArray(body.on) ? body.on : []
  return new Set(on.filter(did => typeof did === 'string' && did.startsWith('did:')))
}

/** By DID, whether somebody plays here. Null: the service can't tell. */
export async function askSigOnSig(
  dids: readonly string[],
  client: Asker = getMirvakApiClient(),
): Promise<Map<string, boolean> | null> {
  try {
    const answers = await Promise.all(
      onSigCalls(dids).map(async batch => {
        const on = readOnSig(await client.post(SIG_ON_SIG.path, {dids: batch}))
        // The batch decides who is in the map: somebody the reply leaves out is false.
        return batch.map((did): [string, boolean] => [did, on.has(did)])
      }),
    )
    return new Map(answers.flat())
  } catch (error) {
    if (error instanceof MirvakApiError && error.status === 404) return null
    throw error
  }
}
