export type HouseLevel = 'easy' | 'normal' | 'expert'

/** The deals that a decision looks at. */
export const HOUSE_LEVELS: Readonly<Record<HouseLevel, {play: number; bid: number}>> = {
  easy: {play: 0, bid: 6},
  normal: {play: 20, bid: 14},
  expert: {play: 48, bid: 26},
}

/** The chance to notice a wrong card that can be proven. */
export const NOTICE_CHANCE: Readonly<Record<HouseLevel, number>> = {
  easy: 0.4,
  normal: 0.75,
  expert: 1,
}

export interface MariassHouseOptions {
  level: HouseLevel
  /** Draws numbers in [0, 1). */
  random?: () => number
  /** Plants a wrong card now and then. */
  sly?: boolean
  /** The match's seed: which wrong cards are noticed then depends on nothing else. */
  seed?: number
}
