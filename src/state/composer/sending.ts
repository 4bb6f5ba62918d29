import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

interface Sending {
  /** What is being done, in a few words. */
  progress: string
  control: AbortController
}

/**
 * What is on its way, by where it is written. It goes on without its screen. Whoever comes back finds it
 * as it is, and changes nothing that would be lost once it is out.
 */
const sending = createStore<Readonly<Record<string, Sending>>>({})

export const isOnItsWay = (at: string) => at in sending.get()

/** How far it is; nothing while it is written. */
export const useProgress = (at: string) => sending.useValue(({[at]: now}) => now?.progress)

export const tellProgress = (at: string, progress: string) =>
  sending.set(all => (all[at] ? {...all, [at]: {...all[at], progress}} : all))

/** What was written stays. A post that is all but out goes out. */
export const stopSending = (at: string) => sending.get()[at]?.control.abort()

/**
 * A second call does nothing while the first is on its way. The work gives what is to be done on the
 * phone once it has ended: that is left out when another account is there by then.
 */
export async function sendOnce(
  at: string,
  progress: string,
  work: (signal: AbortSignal) => Promise<() => void>,
) {
  if (isOnItsWay(at)) return
  const control = new AbortController()
  sending.set(all => ({...all, [at]: {progress, control}}))
  const isCurrent = () => sending.get()[at]?.control === control
  try {
    const finish = await work(control.signal)
    if (isCurrent()) finish()
  } finally {
    if (isCurrent()) sending.set(({[at]: _, ...others}) => others)
  }
}

registerAccountReset('posts on their way', () => sending.set({}))
