import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {logger, MIRVAK_AGE_POLICY} from '@/lib/age/policy'
import type {MirvakApiClient} from '@/lib/api/mirvak/client'
import {openFastStore} from '@/platform/fast-store'
import {currentAccount} from '@/state/session/current-account'

/** The account whose date of birth is asked for. */
export interface MirvakDobAsk {
  id: number
  did: string
}

/** "saved", "given-before", "not-now", or the sheet's own word for a refusal. */
export type MirvakDobAnswer = 'saved' | 'given-before' | 'not-now' | (string & {})

interface Pending {
  ask: MirvakDobAsk
  answer: Promise<MirvakDobAnswer>
  resolve: (answer: MirvakDobAnswer) => void
}

const marks = openFastStore('mirvak_dob_given')
const pending = createStore<Pending | null>(null, 'always')
let lastId = 0
let hosts = 0

const codeOf = (error: unknown) =>
  typeof error === 'object' && error !== null && 'code' in error ? error.code : undefined

export const isDobRequired = (error: unknown) => codeOf(error) === 'DOB_REQUIRED'

export const isShopAgeRefusal = (error: unknown) =>
  isDobRequired(error) || codeOf(error) === 'UNDER_18'

/** Why somebody's age keeps their shop closed: they are too young, or did not say when they were born. */
export type AgeRefusal = 'young' | 'unknown'

export function ageRefusalOf(error: unknown): AgeRefusal | null {
  if (!isShopAgeRefusal(error)) return null
  return isDobRequired(error) ? 'unknown' : 'young'
}

export const readMirvakDob = () => pending.get()?.ask ?? null
export const subscribeMirvakDob = (listener: () => void) => pending.subscribe(() => listener())

/** Asks for an account's date of birth, in the one sheet that the app has for it. */
export function askMirvakDob(did: string): Promise<MirvakDobAnswer> {
  const refuse = Promise.resolve('not-now')
  if (!MIRVAK_AGE_POLICY || !did) return refuse
  if (wasMirvakDobGiven(did)) return Promise.resolve('given-before')
  const open = pending.get()
  if (open) return open.ask.did === did ? open.answer : refuse
  if (!hosts) {
    logger.warn('Mirvak: no date-of-birth sheet is mounted')
    return refuse
  }
  let resolve: Pending['resolve'] = () => {}
  const answer = new Promise<MirvakDobAnswer>(done => {
    resolve = done
  })
  pending.set({ask: {id: ++lastId, did}, answer, resolve})
  return answer
}

/** The sheet is gone before whoever waits for the answer goes on. */
export function answerMirvakDob(answer: MirvakDobAnswer) {
  const open = pending.get()
  pending.set(null)
  open?.resolve(answer)
}

/**
 * Runs a call that the backend may refuse until it knows the date of birth. Then the user is asked for
 * it, and the call runs once more.
 */
export async function withMirvakDob<T>(
  did: string,
  call: () => Promise<T>,
  {beforeAsk}: {beforeAsk?: () => void} = {},
): Promise<T> {
  try {
    return await call()
  } catch (error) {
    if (!MIRVAK_AGE_POLICY || !isDobRequired(error)) throw error
    beforeAsk?.()
    if ((await askMirvakDob(did)) !== 'saved') throw error
    return call()
  }
}

export function opensShop<T>(
  client: Pick<MirvakApiClient, 'getCurrentDid'>,
  call: () => Promise<T>,
): Promise<T> {
  return withMirvakDob(client.getCurrentDid() ?? '', call)
}

export function wasMirvakDobGiven(did: string): boolean {
  try {
    return marks.get(did) === 'true'
  } catch {
    return false
  }
}

/**
 * Only for a date that the backend has accepted: from then on this account is never asked again.
 */
export function markMirvakDobGiven(did: string) {
  try {
    marks.set(did, 'true')
  } catch (error) {
    logger.warn('Mirvak: the date of birth could not be remembered', {safeMessage: String(error)})
  }
}

export function registerMirvakDobHost(): () => void {
  hosts++
  return () => {
    hosts--
    if (!hosts && pending.get()) answerMirvakDob('not-now')
  }
}

export function resetMirvakDob() {
  answerMirvakDob('not-now')
  try {
    marks.removeAll()
  } catch {}
}

registerAccountReset('date of birth', () => {
  if (pending.get()) answerMirvakDob('not-now')
})
currentAccount.subscribe(account => {
  if (!account) resetMirvakDob()
})
