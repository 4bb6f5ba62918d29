import {useEffect, useEffectEvent} from 'react'
import {useHubPage} from '@/state/shell/hub/page'

/** The steps that back can undo on each page, by its depth. The latest comes first. */
const steps = new Map<number, (() => void)[]>()

/** For as long as there is a step to undo, back undoes it and does not leave the page. */
export function useBackTo(undo: (() => void) | null) {
  const {depth, setBackOverride} = useHubPage()
  const run = useEffectEvent(() => undo?.())
  const change = useEffectEvent((next: (all: (() => void)[]) => (() => void)[]) => {
    const all = next(steps.get(depth) ?? [])
    steps.set(depth, all)
    setBackOverride(all.at(-1) ?? null)
  })
  const hasStep = undo !== null
  useEffect(() => {
    if (!hasStep) return
    const step = () => run()
    change(all => [...all, step])
    return () => change(all => all.filter(one => one !== step))
  }, [hasStep])
}
