import {SIG_SIDE_MAX} from '../engine/errors'
import type {SigSeat, Team} from '../engine/types'
import type {SigSide, SigTableSpec} from './table'

/** The seats of a local match. Every list has one entry for each seat. */
export interface SeatPlan {
  seats: SigSeat[]
  /** What was typed for a person's seat; null for the house and for the phone's owner. */
  people: (string | null)[]
  /** People who share the phone are counted over both sides. */
  numbers: (number | null)[]
  /** The owner's seat, or null when people share the phone. */
  me: number | null
  sideNames: [string, string] | null
}

/** The nearest whole number within the bounds; what is no number counts as 0. */
function bounded(value: unknown, low: number, high: number): number {
  const number = typeof value === 'string' || typeof value === 'number' ? Number(value) : 0
  return Math.min(high, Math.max(low, Number.isNaN(number) ? 0 : Math.round(number)))
}

const houseSeats = (team: Team, count: number): SigSeat[] =>
  Array.from({length: count}, () => ({team, house: true}))

export function seatTable(spec: SigTableSpec): SeatPlan {
  if (spec.way !== 'house') return seatPeople(spec.sides)
  const seats: SigSeat[] = [
    {team: 0, house: false},
    ...houseSeats(0, bounded(spec.partners, 0, SIG_SIDE_MAX - 1)),
    ...houseSeats(1, bounded(spec.rivals, 1, SIG_SIDE_MAX)),
  ]
  const none = seats.map(() => null)
  return {seats, people: none, numbers: none, me: 0, sideNames: null}
}

function seatPeople(typed: [SigSide, SigSide]): SeatPlan {
  const sides = typed.map(({people: all, house: asked}) => {
    const people = all.slice(0, SIG_SIDE_MAX)
    const house = bounded(asked, 0, SIG_SIDE_MAX - people.length)
    return {people: people.length + house > 0 ? people : [''], house}
  })
  if (sides.every(({people}) => people.length === 0)) {
    sides[0] = {people: [''], house: Math.min(sides[0].house, SIG_SIDE_MAX - 1)}
  }
  const plan: SeatPlan = {
    seats: [],
    people: [],
    numbers: [],
    me: null,
    sideNames: [typed[0].name, typed[1].name],
  }
  let number = 0
  for (const [side, {people, house}] of sides.entries()) {
    const team = side as Team
    for (const name of people) {
      plan.seats.push({team, house: false})
      plan.people.push(name)
      plan.numbers.push(++number)
    }
    for (const seat of houseSeats(team, house)) {
      plan.seats.push(seat)
      plan.people.push(null)
      plan.numbers.push(null)
    }
  }
  return plan
}

export const peopleAt = (seats: Pick<SigSeat, 'house'>[]) =>
  seats.filter(({house}) => !house).length
