import type {DailyState} from '@/lib/games/api/purse'

/** How a step of the ladder stands: taken, the next one, or further up. */
export function stepState({ready, step}: Pick<DailyState, 'ready' | 'step'>, k: number) {
  const next = ready ? Math.max(0, step) : step + 1
  return k < next ? 'taken' : k === next ? 'next' : 'later'
}
