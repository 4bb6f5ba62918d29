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

/** Each empties one form, and returns what fills it again. */
const forms: (() => () => void)[] = []

/** What was being written when a service took an account's tokens no more. */
let aside: {did: string; refill: (() => void)[]} | undefined

/**
 * What somebody types into a form, for as long as it has not been sent:
 *
 *     const address = createTyped(() => EMPTY)   // beside the form
 *     const typed = address.useValue()           // in it
 *
 * An account that its service signs out gets it back with the next sign-in, and nobody else sees it.
 * No passwords: the form of a secret keeps it to itself.
 */
export function createTyped<T>(empty: () => T): Store<T> {
  const store = createStore(empty())
  forms.push(() => {
    const typed = store.get()
    store.set(empty)
    return () => store.set(() => typed)
  })
  return store
}

/** How the current account changes. Without either, its user left it, for another one or for none. */
interface Change {
  /** Its service ended the session of this one. */
  ended?: string
  /** A guest became this one. */
  entered?: string
}

/** Runs every reset, whatever one of them throws, and returns the names of those that failed. */
export function resetAccountData({ended, entered}: Change = {}): string[] {
  const refill = entered ? [] : forms.map(clear => clear())
  const failed: string[] = []
  for (const [name, reset] of resets) {
    try {
      reset()
    } catch {
      failed.push(name)
    }
  }
  if (entered && aside?.did === entered) for (const fill of aside.refill) fill()
  aside = ended ? {did: ended, refill} : undefined
  return failed
}

/** For an account that is signed out or forgotten after its session had ended. */
export function forgetTyped(did?: string) {
  if (!did || aside?.did === did) aside = undefined
}
