import {createStore} from '@/base/store'
import type {LevelChange} from '@/lib/games/api/purse'

/** Chips that somebody has just won or been given. */
export interface Reward {
  chips: number
  levels?: LevelChange | null
  why: 'win' | 'play' | 'daily'
}

/** The latest one; whoever shows rewards hears of each. */
export const rewards = createStore<Reward | undefined>(undefined, 'always')

/** What comes while one is shown is added to it. */
export const together = (shown: Reward | undefined, next: Reward): Reward =>
  shown
    ? {
        ...next,
        chips: shown.chips + next.chips,
        levels:
          shown.levels && next.levels
            ? {from: shown.levels.from, to: next.levels.to}
            : (next.levels ?? shown.levels),
      }
    : next
