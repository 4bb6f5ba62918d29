/*
 * Sorts the people of a room into two sides, fits house players into the free seats and deals the
 * seats of a match. `fitHouse` gives counts that `canDeal` can check and `dealTable` can seat.
 */
import {SIG_SIDE_MAX} from '@/lib/voz/engine/errors'
import type {Team} from '@/lib/voz/engine/types'

/** Somebody in a room where a match is hosted. */
export interface HostedPerson {
  did: string
  name: string
  avatar: string | null
  team: Team | null
  away?: boolean
}

export type Sides = [HostedPerson[], HostedPerson[]]
/** How many players of the house sit on each side. */
export type HouseCounts = [number, number]

/**
 * Whoever has a null team is in neither list.
 */
export const splitSides = (people: readonly HostedPerson[]): Sides => [
  people.filter(({team}) => team === 0),
  people.filter(({team}) => team === 1),
]

const each = <In, Out>([one, other]: [In, In], of: (value: In, side: Team) => Out): [Out, Out] => [
  of(one, 0),
  of(other, 1),
]

export const presentSides = (sides: Sides): Sides =>
  each(sides, people => people.filter(({away}) => !away))

/** The house never takes more than the free seats. */
export const fitHouse = (counts: HouseCounts, sides: Sides): HouseCounts =>
  each(counts, (count, side) => {
    const room = Math.max(0, SIG_SIDE_MAX - sides[side].length)
    // A count that is not finite becomes 0 before rounding down, since NaN would pass through
    // `Math.min` and `Math.max`. With three seats free, 2.7 gives 2, 9 gives 3 and -1 gives 0.
    return Math.max(0, Math.min(room, Math.floor(Number.isFinite(count) ? count : 0)))
  })

export const canDeal = (sides: Sides, house: HouseCounts): boolean =>
  ([0, 1] as const).every(side => {
    const size = sides[side].length + house[side]
    return size >= 1 && size <= SIG_SIDE_MAX
  })

interface DealtTable {
  seats: {team: Team; house: boolean}[]
  /** By seat; null is the house. */
  people: (HostedPerson | null)[]
  firstOf: [number, number]
}

export function dealTable(sides: Sides, house: HouseCounts): DealtTable {
  // Each side's seats lie together, people before house, which `firstOf` relies on. The house
  // counts must be whole numbers.
  const sitting = ([0, 1] as const).flatMap(team => [
    ...sides[team].map(person => ({team, person})),
    ...Array.from({length: house[team]}, () => ({team, person: null})),
  ])
  return {
    seats: sitting.map(({team, person}) => ({team, house: !person})),
    people: sitting.map(({person}) => person),
    firstOf: [0, sides[0].length + house[0]],
  }
}
