import {createStore} from '@/base/store'
import {timeout} from '@/lib/async/wait'
import {AbortError, kindOf} from '@/lib/errors/kinds'
import {whileSignedIn} from '@/state/cache/toggle'
import {type CardSecrets, stateOfCard} from './sheet'

/** What the backend says of a payment. */
type Told = Partial<CardSecrets> & {paid?: boolean; setupIntentId?: string}

/** How a payment stands. The backend hears of it some seconds after the sheet has closed. */
export type PaymentNews<T> =
  | {is: 'heard'; told: T; error?: undefined}
  /** The money was taken, and the backend will hear of it. */
  | {is: 'coming'; told?: T; error?: unknown}
  /** The buyer's bank may still say yes. */
  | {is: 'asking'; error?: undefined}
  /** Nobody can tell just now. */
  | {is: 'unsure'; error?: unknown}
  /** No money was taken, and none will be as long as no sheet is open for it. */
  | {is: 'unpaid'; error?: undefined}
  /** The backend has no such payment any more. */
  | {is: 'gone'; error: unknown}

/** Between the questions of whoever waits for it on a page. */
const PAUSES_MS = [500, 1000, 1500, 2000, 3000]
/** What is not certain can take minutes: so often it is asked before the page says so. */
const UNSURE_TRIES = 2

/**
 * What became of a payment, whichever road it is on. `ask` asks the backend, and `isTaken` is what the sheet
 * said. Whoever asks goes on with the purchase when it is heard of, and gives it up when it is unpaid or gone;
 * all else is kept and asked about again.
 */
export async function hearOfPayment<T extends Told>(
  ask: () => Promise<T>,
  isTaken = false,
): Promise<PaymentNews<T>> {
  const isCurrent = whileSignedIn()
  for (let tries = 0; ; tries++) {
    if (!isCurrent()) return {is: 'unsure', error: new AbortError('Another account is here')}
    const news = await newsOf(ask, isTaken)
    // What was paid in the last moment has run out, until the backend hears of the money.
    const isLate = news.is === 'gone' && isTaken
    const isOver = news.is === 'heard' || news.is === 'unpaid' || (news.error && !isLate)
    const most = news.is === 'coming' || isLate ? PAUSES_MS.length : UNSURE_TRIES
    if (isOver || tries === most) return news
    await timeout(PAUSES_MS[tries])
  }
}

async function newsOf<T extends Told>(
  ask: () => Promise<T>,
  isTaken: boolean,
): Promise<PaymentNews<T>> {
  let told: T
  try {
    told = await ask()
  } catch (error) {
    if (kindOf(error) === 'refused') return {is: 'gone', error}
    return {is: isTaken ? 'coming' : 'unsure', error}
  }
  if (told.paid) return {is: 'heard', told}
  const {clientSecret, setupIntentId} = told
  if (!clientSecret) return isTaken ? {is: 'coming', told} : {is: 'unpaid'}
  const state = await stateOfCard(clientSecret, setupIntentId ? 'setup' : 'payment')
  if (state === 'taken' || (!state && isTaken)) return {is: 'coming', told}
  return {is: state === 'open' ? 'unpaid' : (state ?? 'unsure')}
}

const unheard = createStore(undefined, 'always')
/**
 * A payment, by card or in the app store, was left before anybody knew what became of it: whoever follows them
 * all asks again.
 */
export const emitUnheard = () => unheard.set(undefined)
export const listenUnheard = (listener: () => void) => unheard.subscribe(listener)
