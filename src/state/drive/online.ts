import {MirvakApiClient} from '@/lib/api/mirvak/client'
import {messageOf} from '@/lib/errors/log'
import {logger} from '@/logger'
import {currentAccount} from '@/state/session/current-account'
import {account} from '@/storage'

type Work = 'driver' | 'courier'

const workOf = (did: string) => [did, 'onlineAs']

/** Somebody takes work with this phone, or no more. */
export function noteOnline(work: Work | undefined) {
  const did = currentAccount.get()?.did
  if (did) account.set(workOf(did), work)
}

/** Nobody waits for a driver who has signed out of the phone that they drove with. */
export async function goOffline(did: string, backendToken: string | undefined) {
  const work = account.get<Work>(workOf(did))
  if (!work || !backendToken) return
  const client = new MirvakApiClient()
  client.setAuth(did, backendToken)
  try {
    // Few drive: the start does without it.
    const send =
      work === 'courier'
        ? (await import('@/lib/api/mirvak/courier')).setCourierOnline
        : (await import('@/lib/api/mirvak/ride')).setDriverOnline
    await send({online: false}, client)
    account.remove(workOf(did))
  } catch (error) {
    logger.warn('drive: still online after signing out', {safeMessage: messageOf(error)})
  }
}
