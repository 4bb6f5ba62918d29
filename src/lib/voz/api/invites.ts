import {isRecord} from '@/base/values'
import {apiCall, idInPath} from '@/lib/api/mirvak/request'
import {SIG_API_PATH} from '@/lib/voz/engine/protocol'
import type {SigInvite} from '@/lib/voz/table/invite'
import {readInvites} from '@/lib/voz/table/invites'
import {randomUUID} from '@/platform/random'

const listOf = (answer: unknown) => readInvites(isRecord(answer) ? answer.invites : answer)

/** To the player and from them, whatever became of them. */
export const readSigInvites = async (): Promise<SigInvite[]> =>
  listOf(await apiCall('GET', `${SIG_API_PATH}/invites`))

/** Asks people to a table at which the player is. Answers with the invites that were made. */
export const sendSigInvites = async (
  code: string,
  dids: readonly string[],
  requestKey = randomUUID(),
): Promise<SigInvite[]> =>
  listOf(
    await apiCall('POST', `${SIG_API_PATH}/tables/${idInPath(code)}/invites`, {dids, requestKey}),
  )

const answer = (word: 'accept' | 'decline' | 'cancel') => (id: string) =>
  apiCall('POST', `${SIG_API_PATH}/invites/${idInPath(id)}/${word}`)

export const acceptSigInvite = answer('accept')
export const declineSigInvite = answer('decline')
/** Takes one's own invite back. */
export const cancelSigInvite = answer('cancel')
