import {useEffect, useRef, useState} from 'react'
import {useStore} from '@/base/store'
import type {SigState} from '@/lib/voz/engine/types'
import {planStep} from './automatic'
import {createMatch} from './match'

export interface VozDriverOptions {
  /** The match that this view was opened for; another one needs another view. */
  initial: SigState
  /** The number of the step before the first. */
  seqBase?: number
  /** How well the house plays, 0 to 2. */
  level: number
  /** The player's own wishes. */
  autoThrow: boolean
  autoMove: boolean
  /** Draws in [0, 1). */
  random?: () => number
  /** Nothing comes by itself before the board stands, … */
  ready: boolean
  /** … while it still shows the last step, … */
  isShowing?: boolean
  /** … while a question is open, … */
  isAsking?: boolean
  /** … and while nobody sees it. */
  inFront?: boolean
  /** The seat's throw is made for it, whatever its player wishes. */
  forcesThrow?: (seat: number) => boolean
  /** The seat is played from another phone: the wishes of this one are not its. */
  isElsewhere?: (seat: number) => boolean
  /** Hears of each new state before it is shown, to keep it. */
  onStep?: (state: SigState) => void
}

/** Runs one match on this phone: what people tap, and what comes by itself. */
export function useSigDriver(options: VozDriverOptions) {
  const {initial, seqBase = 0, level, random = Math.random, onStep} = options
  const latest = useRef(onStep)
  useEffect(() => {
    latest.current = onStep
  })
  const [match] = useState(() => createMatch(initial, seqBase, state => latest.current?.(state)))
  const {state, feed} = useStore(match)

  const {ready, isShowing = false, isAsking = false, inFront = true} = options
  const mayStep = ready && !isShowing && !isAsking && inFront
  const forcedThrow = !!options.forcesThrow?.(state.turn)
  const isElsewhere = !!options.isElsewhere?.(state.turn)
  const autoThrow = options.autoThrow && !isElsewhere
  const autoMove = options.autoMove && !isElsewhere
  useEffect(
    () =>
      mayStep
        ? planStep(match, state, {level, random, forcedThrow, autoThrow, autoMove})
        : undefined,
    [match, state, mayStep, level, random, forcedThrow, autoThrow, autoMove],
  )
  return {state, feed, act: match.act, restart: match.restart}
}
