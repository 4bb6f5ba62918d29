import {createOnce} from './once'
import {createStore, type Store} from './store'

/**
 * Whatever holds an account's data (a store, a cache, a queue, a saved file, a socket) registers its
 * reset here. The session runs them all when the current account changes, so nothing of one account
 * is ever shown or sent as another.
 */
const resets = new Map<string, () => void>()

export function registerAccountReset(name: string, reset: () => void) {
  resets.set(name, reset)
  return () => {
    if (resets.get(name) === reset) resets.delete(name)
  }
}

/** By name, what erases something that the phone keeps for an account. */
const forgetters = new Map<string, (did: string) => void>()

/**
 * For what stays on the phone while others take their turn, and goes once its account is signed out. It has to
 * hear of that whether it was used or not: src/shell/account/sign-out.ts loads it with the app.
 */
export function registerKept(name: string, forget: (did: string) => void) {
  forgetters.set(name, forget)
}

/** Erases all that the phone keeps for an account, whatever one of them throws, and returns what failed. */
export function forgetKeptOf(did: string): string[] {
  const failed: string[] = []
  for (const [name, forget] of forgetters) {
    try {
      forget(did)
    } catch {
      failed.push(name)
    }
  }
  return failed
}

/** Each empties one form, and returns what fills it again. */
const forms: (() => () => void)[] = []

/** The forms of people who are not at the phone just now, as they left them. In memory alone. */
const aside = new Map<string, (() => void)[]>()

/**
 * A form's text and choices, for as long as they have not been sent:
 *
 *     const address = createTyped(() => EMPTY)   // beside the form
 *     const typed = address.useValue()           // in it
 *
 * When others take their turn on the phone, or the service ends the session, they wait for their writer, and
 * nobody else sees them. Whoever signs out leaves nothing.
 * No passwords: the form of a secret keeps it to itself.
 */
export function createTyped<T>(empty: () => T): Store<T> {
  const store = createStore(empty())
  registerTyped(() => {
    const typed = store.get()
    store.set(empty)
    return () => store.set(() => typed)
  })
  return store
}

/** The same where a store holds more than what was typed. `clear` returns what brings that back. */
export function registerTyped(clear: () => () => void) {
  forms.push(clear)
}

/** How the current account changes. */
interface Change {
  /** Who is to find everything again. Whoever signs out is not named. */
  left?: string
  /** Who is at the phone now. Without somebody who left, it was a guest, and what they typed stays. */
  entered?: string
}

let timesLeft = 0

/**
 * For what waits for an answer: tells whether nobody else has come to the phone since. A guest who signs in
 * is still the same person.
 */
export function whileSamePerson(): () => boolean {
  const before = timesLeft
  return () => timesLeft === before
}

/** Asks about something that would be lost or end with the account, and tells whether it may. */
type Question = (signsOut: boolean) => Promise<boolean>

const questions = new Set<Question>()

/**
 * For what can't wait until its account comes back, as nothing can of somebody who `signsOut`. Returns what ends it.
 */
export function askBeforeChange(ask: Question) {
  questions.add(ask)
  return () => {
    questions.delete(ask)
  }
}

/** The question before the account changes, or somebody signs out: false where that has to wait. */
export const mayChangeAccount = createOnce(async (signsOut?: boolean) => {
  for (const ask of questions) if (!(await ask(signsOut === true))) return false
  return true
})

let isChanging = false

/** While the forms are emptied for somebody else, and filled with what is theirs. */
export const isChangingAccount = () => isChanging

/** Runs every reset, whatever one of them throws, and returns the names of those that failed. */
export function resetAccountData({left, entered}: Change = {}): string[] {
  const wasGuest = !left && !!entered
  if (!wasGuest) timesLeft++
  isChanging = true
  const refill = wasGuest ? [] : forms.map(clear => clear())
  const failed: string[] = []
  for (const [name, reset] of resets) {
    try {
      reset()
    } catch {
      failed.push(name)
    }
  }
  if (left) aside.set(left, refill)
  if (entered) {
    for (const fill of aside.get(entered) ?? []) fill()
    aside.delete(entered)
  }
  isChanging = false
  return failed
}

/** For an account that is signed out or forgotten while it is not the current one; for all without one. */
export function forgetTyped(did?: string) {
  if (did) aside.delete(did)
  else aside.clear()
}
