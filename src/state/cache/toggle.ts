import {createToggleQueue, type ToggleOptions} from '@/lib/async/toggle-queue'
import {AbortError} from '@/lib/errors/kinds'
import {onceShown} from '@/platform/app-state'
import {currentAccount} from '@/state/session/current-account'
import {PENDING} from './shadowed'

interface Line<State> {
  options: ToggleOptions<State>
  press: (isOn: boolean) => Promise<State>
}

const lines = new Map<string, unknown>()

/**
 * Turns something of one subject on or off ("like at://…"). All presses on a subject wait in one line,
 * whichever views they come from: so each starts from what the one before it achieved, never from the
 * "pending" that another view shows. The end of a line is not told to an account that came since.
 */
export function toggle<State>(
  subject: string,
  isOn: boolean,
  options: ToggleOptions<State>,
): Promise<State> {
  const isCurrent = whileSignedIn()
  const key = `${currentAccount.get()?.did} ${subject}`
  const line = (lines.get(key) as Line<State> | undefined) ?? openLine(options)
  line.options = {
    ...options,
    async runMutation(state, isOn) {
      await onceShown()
      // What still waited would go out in the name of whoever has come to the phone since.
      if (!isCurrent()) throw new AbortError()
      return options.runMutation(state, isOn)
    },
    onSuccess(state) {
      lines.delete(key)
      if (isCurrent()) options.onSuccess(state)
    },
  }
  lines.set(key, line)
  return line.press(isOn)
}

function openLine<State>(options: ToggleOptions<State>): Line<State> {
  const line: Line<State> = {options, press: createToggleQueue(() => line.options)}
  return line
}

/** For what comes after a wait: tells whether the same account is still the current one. */
export function whileSignedIn(): () => boolean {
  const did = currentAccount.get()?.did
  return () => currentAccount.get()?.did === did
}

/** A record's address that is known: one that is still being written has none. */
export const confirmed = (uri: string | undefined) => (uri === PENDING ? undefined : uri)
