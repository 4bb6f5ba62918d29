import {useLayoutEffect, useRef, useState} from 'react'
import {AbortError} from '@/lib/errors/kinds'

export interface ToggleOptions<State> {
  /** The confirmed state when a burst of presses begins: a like's URI, or nothing. */
  initialState: State
  /** Makes one change and gives the new confirmed state. */
  runMutation: (state: State, isOn: boolean) => Promise<State>
  /** Told the confirmed state once no press waits any more. */
  onSuccess: (state: State) => void
}

interface Press<State> {
  isOn: boolean
  resolve: (state: State) => void
  reject: (error: unknown) => void
}

/**
 * Sends the presses of an on/off control one request at a time: of a burst, the first and the last.
 * The promise of a press that is not sent fails with an "AbortError".
 */
export function createToggleQueue<State>(options: () => ToggleOptions<State>) {
  let running = false
  let queued: Press<State> | undefined

  async function drain() {
    if (running) return
    running = true
    let state = options().initialState
    let confirmed: boolean | undefined
    while (queued) {
      const press = queued
      queued = undefined
      if (press.isOn === confirmed) {
        press.reject(new AbortError('The state is already as asked'))
        continue
      }
      try {
        state = await options().runMutation(state, press.isOn)
        confirmed = press.isOn
        press.resolve(state)
      } catch (error) {
        confirmed = undefined
        press.reject(error)
      }
    }
    running = false
    options().onSuccess(state)
  }

  return (isOn: boolean) =>
    new Promise<State>((resolve, reject) => {
      queued?.reject(new AbortError('A later press took its place'))
      queued = {isOn, resolve, reject}
      drain()
    })
}

/**
 * For a switch that only one view has; the app's own road is `toggle` of `state/cache/`, one line a
 * subject.
 */
export function useToggleMutationQueue<State>(options: ToggleOptions<State>) {
  const latest = useRef(options)
  useLayoutEffect(() => {
    latest.current = options
  })
  const [queueToggle] = useState(() => createToggleQueue(() => latest.current))
  return queueToggle
}
