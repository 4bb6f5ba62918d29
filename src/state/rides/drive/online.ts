import {flag, need, number, row, text} from '@/atproto/lexicon/read'
import {DAY} from '@/base/time'
import {MirvakApiClient} from '@/lib/api/mirvak/client'
import {timeout} from '@/lib/async/wait'
import {messageOf} from '@/lib/errors/log'
import {logger} from '@/logger'
import {currentAccount} from '@/state/session/current-account'
import {account, useStorage} from '@/storage'

type Work = 'driver' | 'courier'

interface Note {
  work: Work
  /** When they switched it on. */
  at: number
}

const readNote = row<Note>({work: need(text), at: need(number)})

/** After a failure it is tried again so much later. */
const PAUSES = [2000, 10_000, 30_000]

const noteOf = (did: string) => [did, 'onlineAs']

const mayWorkOf = (did: string) => [did, 'mayWork']

/** Whether somebody has taken work with this phone. It can be in their hands still, also once they are offline. */
export function useMayWork(): boolean {
  const did = currentAccount.useValue(current => current?.did) ?? ''
  return useStorage(account, mayWorkOf(did), flag)[0] ?? false
}

const hasWorkedOf = (did: string) => [did, 'hasWorked']

/** Whether somebody has ever taken work with this phone: who left an umbrella in their car writes days later. */
export function useHasWorked(): boolean {
  const did = currentAccount.useValue(current => current?.did) ?? ''
  return useStorage(account, hasWorkedOf(did), flag)[0] ?? false
}

/** Somebody has begun to take work with this phone, or takes no more. */
export function noteOnline(work: Work | undefined) {
  const did = currentAccount.get()?.did
  if (!did) return
  account.set(noteOf(did), work && {work, at: Date.now()})
  if (work) noteWork()
}

/** There is work in their hands, or can be at any moment: maybe since before this phone was theirs. */
export function noteWork() {
  const did = currentAccount.get()?.did
  if (!did || account.get(mayWorkOf(did))) return
  account.set(mayWorkOf(did), true)
  account.set(hasWorkedOf(did), true)
}

/** Nothing is in their hands any more. Whoever is online can be chosen at any moment. */
export function noteIdle(did: string) {
  if (!account.get(noteOf(did))) account.remove(mayWorkOf(did))
}

async function switchOff(work: Work, client: MirvakApiClient) {
  // Few drive: the start does without it.
  const send =
    work === 'courier'
      ? (await import('@/lib/rides/api/courier')).setCourierOnline
      : (await import('@/lib/rides/api/ride')).setDriverOnline
  await send({online: false}, client)
}

/** Nobody waits for a driver who has signed out of the phone that they drove with. */
export async function goOffline(
  did: string,
  token: string | undefined | Promise<string | undefined>,
  pauses = PAUSES,
) {
  const note = account.get(noteOf(did), readNote)
  if (!note || !(Date.now() - note.at < DAY)) return
  const backendToken = await token
  if (!backendToken) return
  const client = new MirvakApiClient()
  client.setAuth(did, backendToken)
  for (const wait of [0, ...pauses]) {
    if (wait) await timeout(wait)
    // Whoever is back sees the switch, and may have begun anew.
    if (wait && currentAccount.get()?.did === did) return
    try {
      await switchOff(note.work, client)
      return account.remove(noteOf(did))
    } catch (error) {
      logger.warn('drive: still online after signing out', {safeMessage: messageOf(error)})
    }
  }
}
