import {useEffect, useState} from 'react'
import type {SigState, Team} from '@/lib/voz/engine/types'
import type {SigPlan} from '@/lib/voz/plan/types'

/** How many pieces each side has taken, as far as the board has shown it by now. */
export function useKills(state: SigState, plan: SigPlan | undefined): [number, number] {
  const seq = plan?.seq
  const [told, setTold] = useState<{seq?: number; count: number}>({count: 0})
  useEffect(() => {
    const timers = (plan?.deaths ?? []).map(({delay}) =>
      setTimeout(() => setTold(now => ({seq, count: now.seq === seq ? now.count + 1 : 1})), delay),
    )
    return () => timers.forEach(clearTimeout)
    // The same step on another stage tells nothing new.
  }, [seq])

  const count = told.seq === seq ? told.count : 0
  const inTime = [...(plan?.deaths ?? [])].sort((one, other) => one.delay - other.delay)
  const coming = new Set(inTime.slice(count).map(({piece}) => piece))
  const takenFrom = (team: Team) =>
    state.pieces.filter(({id, team: of, at}) => of === team && at < 0 && !coming.has(id)).length
  return [takenFrom(1), takenFrom(0)]
}
