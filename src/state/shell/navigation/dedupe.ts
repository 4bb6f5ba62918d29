import {useState} from 'react'

/** A second tap that comes sooner than this is the same tap. */
const BURST_MS = 250

function createDedupe(now = () => performance.now()) {
  let last = Number.NEGATIVE_INFINITY
  return (action: () => void) => {
    if (now() - last < BURST_MS) return
    last = now()
    action()
  }
}

/** Runs the first action of a burst of taps and leaves out the others. */
export const useDedupe = () => useState(() => createDedupe())[0]
