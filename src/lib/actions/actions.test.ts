import {i18n} from '@lingui/core'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {ActionSlots, SentenceAction} from './action'
import {newAction, upToDate} from './begin'
import {carrySlots, isCurrentWant, openingVerb, wantsFrom} from './wants'
import {placeWord, staySpanWord, whatWord, whenWord} from './words'

const NOW = new Date(2025, 2, 5, 15, 30)
beforeEach(() => void vi.useFakeTimers({now: NOW}))
afterEach(() => void vi.useRealTimers())

const sure = <T>(value: T) => ({value, weak: false})
const guess = <T>(value: T) => ({value, weak: true})
const nights = (from: string, to: string) => sure({from, to})

test('the hour tells what one may want', () => {
  const verbs = ['04:59', '05:00', '14:59', '15:00', '17:59', '18:00', '21:59', '22:00'].map(time =>
    openingVerb(new Date(`2025-03-05T${time}:00`)),
  )
  expect(verbs).toEqual(['stay', 'eat', 'eat', 'do', 'do', 'eat', 'eat', 'stay'])
})

test('each verb offers its own kinds, and one of the others', () => {
  const told = (verb: SentenceAction['key']) => wantsFrom(verb).map(want => want.what ?? want.verb)
  expect(told('ride')).toEqual(['stay', 'meal:snack', 'ride', 'do:all'])
  expect(told('eat')).toHaveLength(8)
  expect(told('do').slice(0, 4)).toEqual(['stay', 'meal:snack', 'ride', 'do:outdoors'])
  const lunch = newAction('eat', {what: sure('meal:lunch')}, {memory: {}, point: null}, true)
  expect(isCurrentWant(lunch, {verb: 'eat', what: 'meal:lunch'})).toBe(true)
  expect(isCurrentWant(lunch, {verb: 'eat'})).toBe(true)
  expect(isCurrentWant(lunch, {verb: 'eat', what: 'meal:snack'})).toBe(false)
})

test.each<[string, ActionSlots, SentenceAction['key'], string | undefined, ActionSlots]>([
  [
    'nights from today',
    {nights: nights('2025-03-05', '2025-03-08')},
    'do',
    undefined,
    {span: guess('tonight')},
  ],
  [
    'nights from tomorrow',
    {nights: nights('2025-03-06', '2025-03-08')},
    'do',
    undefined,
    {span: guess('tomorrow')},
  ],
  [
    'later nights',
    {nights: nights('2025-03-11', '2025-03-12')},
    'do',
    undefined,
    {span: guess('weekend')},
  ],
  [
    'today',
    {span: sure('today')},
    'stay',
    undefined,
    {nights: guess({from: '2025-03-05', to: '2025-03-06'})},
  ],
  ['a weekend', {span: sure('weekend')}, 'stay', undefined, {}],
  [
    'both',
    {span: sure('today'), nights: nights('2025-03-11', '2025-03-12')},
    'do',
    undefined,
    {span: sure('today')},
  ],
  ['another what', {what: sure('do:music')}, 'eat', 'meal:snack', {what: sure('meal:snack')}],
  ['what was wanted', {what: sure('do:music')}, 'eat', undefined, {}],
  ['everywhere, to a bed', {where: sure({id: 'world', name: ''})}, 'stay', undefined, {}],
  [
    'everywhere, to a topic',
    {where: sure({id: 'world', name: ''})},
    'topic',
    undefined,
    {where: sure({id: 'world', name: ''})},
  ],
])('%s is carried as far as it fits', (_, slots, verb, what, carried) =>
  expect(carrySlots(slots, verb, what)).toEqual(carried),
)

test('a sentence begins with what was chosen before, the town, and the hour', () => {
  const memory = {stay: {where: {id: 'here', name: '', lat: 1, lng: 1}, guests: 4}}
  const known = {memory, city: 'Rabat', point: null}
  expect(newAction('stay', {}, known, true).slots).toEqual({
    where: guess({name: 'Rabat', city: 'Rabat'}),
    nights: guess({from: '2025-03-06', to: '2025-03-07'}),
    guests: guess(4),
  })
  // The phone has moved since.
  const point = {lat: 34, lng: -6.8}
  expect(newAction('stay', {}, {...known, point}, true).slots.where?.value).toMatchObject(point)
  expect(newAction('ride', {}, known, false).slots).toEqual({at: guess({now: true})})
  expect(newAction('eat', {}, known, true).slots.what).toEqual(guess('meal:snack'))
  const art = newAction('topic', {what: sure('art')}, known, true)
  expect([art.slots.what, art.slots.where?.value.id]).toEqual([sure('art'), 'world'])
})

test('what waited over night holds again, and what has come true stays as it was', () => {
  const action = (slots: ActionSlots): SentenceAction => ({
    key: 'stay',
    slots,
    editing: null,
    inTab: true,
  })
  const old = action({nights: nights('2025-03-01', '2025-03-04')})
  expect(upToDate(old).slots.nights).toEqual(guess({from: '2025-03-05', to: '2025-03-08'}))
  const late = action({at: sure({iso: new Date(NOW.getTime() - 1).toISOString()})})
  expect(upToDate(late).slots.at).toEqual(guess({now: true}))
  const done = {...old, done: {id: '1', label: 'Yours'}}
  const ahead = action({at: sure({iso: new Date(NOW.getTime() + 60_000).toISOString()})})
  for (const kept of [done, ahead]) expect(upToDate(kept)).toBe(kept)
})

test('times and places are said as people say them', () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  const translate = i18n._.bind(i18n)
  const span = (from: string, to: string) => staySpanWord(translate, 'en', {from, to}, NOW)
  expect([
    span('2025-03-05', '2025-03-06'),
    span('2025-03-06', '2025-03-07'),
    span('2025-03-07', '2025-03-09'),
    span('2025-03-07', '2025-03-14'),
  ]).toEqual([
    'tonight',
    'tomorrow night',
    'from Friday to Sunday',
    'from 7\u00A0Mar to 14\u00A0Mar',
  ])
  const at = (hour: number, day: number) =>
    whenWord(translate, 'en', {iso: new Date(2025, 2, day, hour).toISOString()}, NOW)
  expect([at(20, 5), at(9, 6), at(9, 8)].map(words => words.replace(/\s/g, ' '))).toEqual([
    expect.stringMatching(/^at (8:00 PM|20:00)$/),
    expect.stringMatching(/^tomorrow at (9:00 AM|09:00|9:00)$/),
    expect.stringMatching(/^Sat 8 Mar at/),
  ])
  expect(placeWord(translate, {id: 'saved:1', name: '', kind: 'home'})).toBe('home')
  expect(placeWord(translate, {id: 'here', name: 'Old name'})).toBe('here')
  expect(whatWord(translate, 'toString', true)).toBe('toString')
})
