import {useState} from 'react'

type Callback = () => void

/** Runs the first callback that it is given, and none after. */
export function callOnce() {
  let called = false
  return (callback: Callback) => {
    if (called) return
    called = true
    callback()
  }
}

/** The same for the life of a component, with a callback for calls that bring none. */
export function useCallOnce(byDefault: Callback = () => {}) {
  const [run] = useState(callOnce)
  return (callback: Callback = byDefault) => run(callback)
}
