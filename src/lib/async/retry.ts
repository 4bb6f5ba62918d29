import {isNetworkError} from '@/lib/errors/kinds'
import {timeout} from './wait'

/** Runs the action up to `tries` times, as long as `again` says that its failure is worth another try. */
export async function retry<T>(
  tries: number,
  again: (error: unknown) => boolean,
  action: () => Promise<T>,
  delay = 0,
): Promise<T> {
  let failure: unknown
  for (; tries > 0; tries--) {
    try {
      return await action()
    } catch (error) {
      failure = error
      if (!again(error)) break
      if (delay) await timeout(delay)
    }
  }
  throw failure
}

export const networkRetry = <T>(tries: number, action: () => Promise<T>) =>
  retry(tries, isNetworkError, action)

/** Polls until `approve` accepts a result or a failure: for what was just written and is read elsewhere. */
export async function until<T>(
  tries: number,
  delay: number,
  approve: (result: T | undefined, error?: unknown) => boolean,
  action: () => Promise<T>,
): Promise<boolean> {
  for (; tries > 0; tries--) {
    const approved = await action().then(
      result => approve(result),
      (error: unknown) => approve(undefined, error),
    )
    if (approved) return true
    await timeout(delay)
  }
  return false
}
