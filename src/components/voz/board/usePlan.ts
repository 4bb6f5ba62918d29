import {useEffect, useEffectEvent, useMemo, useState} from 'react'
import type {SigState} from '@/lib/voz/engine/types'
import {planOf} from '@/lib/voz/plan/plan'
import type {SigPlan} from '@/lib/voz/plan/types'
import type {SigStage} from '@/lib/voz/stage/types'
import {onAppStateChange} from '@/platform/app-state'
import {useA11y} from '@/state/device/a11y'
import {guarded, type VozFeed} from '@/state/voz/driver/match'

interface Input {
  stage: SigStage
  state: SigState
  feed: VozFeed
  seed: number
  onSettled: (seq: number) => void
}

/**
 * What the board shows of the last step, and whether it still does. The end comes from a clock and never
 * from an animation: a locked phone swallows those, and nobody could play on.
 */
export function usePlan({stage, state, feed, seed, onSettled}: Input) {
  const {reduceMotionEnabled: still} = useA11y()
  const {seq, events, before} = feed
  const hasStep = events.length > 0
  // A box that changes while a step is shown places it anew. Of a damaged step, only the match is shown.
  const plan = useMemo<SigPlan | undefined>(
    () =>
      hasStep
        ? guarded('sig: step not shown', () =>
            planOf({before, events, state, seq, stage, seed, still}),
          )
        : undefined,
    [hasStep, before, events, state, seq, stage, seed, still],
  )
  const [settled, setSettled] = useState(() => (hasStep ? -1 : seq))
  const settle = useEffectEvent((step: number) => {
    if (settled === step) return
    setSettled(step)
    onSettled(step)
  })
  const length = plan?.length ?? 0
  useEffect(() => {
    const timer = setTimeout(() => settle(seq), length)
    const front = onAppStateChange(now => now === 'active' && settle(seq))
    return () => {
      clearTimeout(timer)
      front.remove()
    }
  }, [seq, length])
  return {plan, isShowing: settled !== seq}
}

/** True from a moment of the plan on. */
export function useAfter(plan: SigPlan | undefined, moment: number | undefined): boolean {
  const seq = plan?.seq
  const [reached, setReached] = useState<number>()
  useEffect(() => {
    if (seq === undefined || moment === undefined) return
    const timer = setTimeout(() => setReached(seq), moment)
    return () => clearTimeout(timer)
  }, [seq, moment])
  return moment === undefined || reached === seq
}
