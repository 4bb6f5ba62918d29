import type {DailyState} from '@/lib/games/api/purse'

/** How a step of the ladder stands: taken, the next one, or further up. */
export function stepState({ready, step}: Pick<DailyState, 'ready' | 'step'>, k: number) {
  const next = ready ? Math.max(0, step) : step + 1
  return k < next ? 'taken' : k === next ? 'next' : 'later'
}

/** Not every backend tells how large its gifts are: one that is ready can be taken all the same. */
export const hasGift = (daily: Pick<DailyState, 'ready' | 'amounts'> | undefined) =>
  !!daily && (daily.ready || daily.amounts.length > 0)
