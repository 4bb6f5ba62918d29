/**
 * Playing strengths of the house, and the options `chooseCard` takes.
 */
export type HouseLevel = 'easy' | 'normal' | 'expert'

export const HOUSE_LEVELS: readonly HouseLevel[] = ['easy', 'normal', 'expert']

export interface RondaHouseOptions {
  level: HouseLevel
  /** Draws numbers in [0, 1). */
  random?: () => number
}
