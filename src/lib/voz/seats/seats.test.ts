/*
 * Checks how seatTable fills a local table and how namesForResume words its names again later. The
 * resume cases seat a table first and hand those same seats back as the saved state, because names
 * are only redone where the saved seats and a fresh plan agree seat by seat.
 */
import {describe, expect, test} from 'vitest'
import {SIG_SIDE_MAX} from '../engine/errors'
import {peopleAt, seatTable} from './plan'
import {namesForResume} from './resume'
import type {SigTableSpec} from './table'

/**
 * The cast lets through counts that are no numbers, so that the bounds in seatTable are what is
 * tested.
 */
const house = (partners: unknown, rivals: unknown) =>
  seatTable({way: 'house', partners, rivals} as SigTableSpec)
const phone = (...sides: [string[], number][]) =>
  seatTable({
    way: 'phone',
    sides: sides.map(([people, count]) => ({name: '', people, house: count})),
  } as SigTableSpec)

const sizes = ({seats}: ReturnType<typeof seatTable>) =>
  [0, 1].map(team => seats.filter(seat => seat.team === team).length)

describe('the seats of a table', () => {
  // The owner takes one place on the first side, so 7 partners are cut to SIG_SIDE_MAX - 1. 'two'
  // counts as 0 and is then raised to the one rival that must be there; 1.5 rounds to 2.
  test.each([
    [7, 0, [SIG_SIDE_MAX, 1]],
    [undefined, 'two', [1, 1]],
    ['1', 1.5, [2, 2]],
  ])('%s partners and %s rivals', (partners, rivals, expected) => {
    const plan = house(partners, rivals)
    expect(sizes(plan)).toEqual(expected)
    expect(plan.me).toBe(0)
    expect(peopleAt(plan.seats)).toBe(1)
  })

  test('people are counted over both sides, past the house', () => {
    const plan = phone([['Ana', ''], 1], [['Zed'], 0])
    expect(plan.people).toEqual(['Ana', '', null, 'Zed'])
    expect(plan.numbers).toEqual([1, 2, null, 3])
    expect(plan.me).toBeNull()
  })

  test('somebody always plays, and no side is too large or empty', () => {
    const plan = phone([[], 9], [[], 0])
    // The first side is filled by the house, so the one unnamed person comes from the second,
    // which would otherwise have no seat at all.
    expect(sizes(plan)).toEqual([SIG_SIDE_MAX, 1])
    expect(plan.numbers.filter(Boolean)).toEqual([1])
    // Here the house fills both sides, and the first gives up one of its four seats to a person.
    expect(peopleAt(phone([[], 4], [[], 2]).seats)).toBe(1)
    // Five people are cut to four, which leaves the house no seat; beside one person, nine house
    // players become three.
    expect(sizes(phone([['a', 'b', 'c', 'd', 'e'], 3], [['f'], 9]))).toEqual([4, 4])
  })
})

describe('a match that is taken up again', () => {
  const table: SigTableSpec = {
    way: 'phone',
    sides: [
      {name: ' ', people: ['Ana', ''], house: 1},
      {name: 'Reds', people: [' '], house: 0},
    ],
  }
  const saved = {
    table,
    me: null,
    settings: {pieces: 'shells' as const},
    state: {seats: seatTable(table).seats},
    names: ['Ana', 'Joueur 2', 'Salka', 'Joueur 3'],
    sideNames: ['Coquillages', 'Reds'] as [string, string],
  }
  const now = {
    me: 'Me',
    arabic: true,
    player: (n: number) => `لاعب ${n}`,
    pieces: (kind: string) => `(${kind})`,
  }

  test('speaks today’s language, but for what was typed', () => {
    expect(namesForResume(saved, now)).toEqual({
      names: ['Ana', 'لاعب 2', 'السالكة', 'لاعب 3'],
      sideNames: ['(shells)', 'Reds'],
    })
  })

  test('keeps its names when the table would be seated otherwise', () => {
    // One seat fewer than the plan has is enough to differ, and the saved array itself comes back,
    // hence toBe.
    const others = {...saved, state: {seats: saved.state.seats.slice(1)}}
    expect(namesForResume(others, now).names).toBe(saved.names)
  })

  test('names its owner anew, once that name is known', () => {
    const table: SigTableSpec = {way: 'house', partners: 0, rivals: 1}
    const mine = {
      ...saved,
      table,
      me: 0,
      names: ['Old', 'لالة'],
      sideNames: null,
      state: {seats: seatTable(table).seats},
    }
    expect(namesForResume(mine, {...now, arabic: false}).names).toEqual(['Me', 'Lalla'])
    expect(namesForResume(mine, {...now, me: null}).names).toEqual(['Old', 'لالة'])
  })
})
