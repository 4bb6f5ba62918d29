import {renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import type {ActionSlots, SentenceAction} from '@/lib/actions/action'
import {localDateKey} from '@/lib/days'
import type {Stay} from '@/lib/stays/stay'
import {finishCarriedOut, getAction, replaceAction, setSlots} from '@/state/home/explore/action'
import {setExploreTab} from '@/state/home/explore/tab'
import {EAT, STAYS} from '@/state/home/explore/tabs'
import {staySearchOptions} from '@/state/stays/queries/search'
import {filterStays, searchOf, useStayTiles} from './tiles'

const bed = vi.hoisted(() => ({id: 'loft', title: 'Loft'}))
vi.mock('@/state/stays/queries/search', async original => ({
  ...(await original<object>()),
  useStaySearch: () => ({stays: [bed]}),
}))

afterEach(() => void resetAccountData())

test('the sentence says where to look; what is typed looks everywhere once the nights are known', () => {
  const nights = {value: {from: '2025-03-07', to: '2025-03-09'}, weak: false}
  const where = {value: {name: 'Derb Zitoun', city: 'Marrakech'}, weak: false}
  const specific = {...where, value: {...where.value, specific: true as const}}
  const cases: [slots: ActionSlots, typed: string, where: string, city: string | undefined][] = [
    [{where}, '', 'Derb Zitoun', 'Marrakech'],
    [{where: specific}, '', 'Marrakech', 'Marrakech'],
    [{where, nights}, 'roof', '', undefined],
    [{where}, 'roof', 'Derb Zitoun', 'Marrakech'],
    [{where: {value: {id: 'world', name: ''}, weak: false}}, '', '', undefined],
  ]
  for (const [slots, typed, place, city] of cases) {
    expect(searchOf(slots, typed)).toMatchObject({where: place, city, guests: 2})
  }
  const {from, to, guests} = searchOf({nights, guests: {value: 5, weak: false}})
  expect([from, to].map(day => localDateKey(day!))).toEqual(['2025-03-07', '2025-03-09'])
  expect(guests).toBe(5)
})

test('typed words are found wherever a tile has them', () => {
  const olive = {title: 'The Olive room', area: 'Marrakech', about: 'A cat'} as Stay
  const loft = {title: 'Loft', area: 'Fès', address: 'Talaa 61', about: ''} as Stay
  const found = (typed: string) => filterStays([olive, loft], typed)
  expect([found('OLIVE'), found('talaa'), found('cat'), found('sea'), found('')]).toEqual([
    [olive],
    [loft],
    [olive],
    [],
    [olive, loft],
  ])
})

test('no bed elsewhere is offered “here” while nobody knows the town', () => {
  const here = {id: 'here', name: '', lat: 34, lng: -6.8}
  const tilesFor = (city?: string) => {
    const slots: ActionSlots = {where: {value: {...here, city}, weak: false}}
    const action: SentenceAction = {key: 'stay', slots, editing: null, inTab: true}
    return renderHook(() => useStayTiles(action, '')).result.current
  }
  expect(tilesFor()).toMatchObject({stays: [], loading: true})
  const nights = {value: {from: '2025-03-07', to: '2025-03-09'}, weak: false}
  const asked = searchOf({where: {value: here, weak: false}, nights})
  expect(staySearchOptions(asked).enabled).toBe(false)
  expect(tilesFor('Rabat').stays).toEqual([bed])
})

test('a booking finishes the sentence that it was made for, and no other', () => {
  const begun: SentenceAction = {key: 'stay', slots: {}, editing: null, inTab: true}
  const done = {id: 'b1', label: 'Booked'}
  setExploreTab(STAYS)
  replaceAction(begun)
  setExploreTab(EAT)
  finishCarriedOut(begun, done)
  expect(getAction()).toBeUndefined()
  setExploreTab(STAYS)
  expect(getAction()?.done).toEqual(done)

  replaceAction(begun)
  setSlots({guests: {value: 3, weak: false}})
  finishCarriedOut(begun, done)
  expect(getAction()).not.toHaveProperty('done')
})
