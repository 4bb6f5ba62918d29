import {useState} from 'react'

/** A second tap on the same thing that comes sooner than this is the same tap. */
const BURST_MS = 250

function createDedupe(now = () => performance.now()) {
  let last = {of: '', at: Number.NEGATIVE_INFINITY}
  return (action: () => void, of = '') => {
    if (of === last.of && now() - last.at < BURST_MS) return
    last = {of, at: now()}
    action()
  }
}

/** Runs the first action of a burst of taps and leaves out the others. */
export const useDedupe = () => useState(() => createDedupe())[0]
