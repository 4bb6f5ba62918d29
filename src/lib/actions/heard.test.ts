import {expect, test} from 'vitest'
import type {SentenceAction} from './action'
import {newAction} from './begin'
import {hearSlots} from './heard'

/** A Friday, ten in the morning. */
const NOW = new Date(2026, 11, 25, 10)
const at = (day: number, hour: number) => ({iso: new Date(2026, 11, day, hour).toISOString()})
const sure = <T>(value: T) => ({value, weak: false})
const said = (name: string) => sure({name, said: name})
const TONIGHT = sure({from: '2026-12-25', to: '2026-12-26'})

test.each<[SentenceAction['key'], SentenceAction['editing'], string, object | undefined]>([
  [
    'stay',
    null,
    'in Fes from monday to thursday',
    {where: said('Fes'), nights: sure({from: '2026-12-28', to: '2026-12-31'})},
  ],
  ['stay', 'where', 'essaouira for 3', {where: said('essaouira'), guests: sure(3)}],
  ['stay', null, '2 nights', {nights: sure({from: '2026-12-25', to: '2026-12-27'})}],
  ['stay', null, '2 more nights', {nights: sure({from: '2026-12-25', to: '2026-12-28'})}],
  [
    'stay',
    null,
    '2 nights, less than 500 dh',
    {nights: sure({from: '2026-12-25', to: '2026-12-27'})},
  ],
  ['stay', null, 'encore une nuit', {nights: sure({from: '2026-12-25', to: '2026-12-27'})}],
  ['stay', null, 'زيد ليلتين', {nights: sure({from: '2026-12-25', to: '2026-12-28'})}],
  ['ride', 'at', 'tomorrow at 6am', {at: sure(at(26, 6))}],
  ['ride', 'where', 'gare agdal tomorrow at 6am', {where: said('gare agdal'), at: sure(at(26, 6))}],
  [
    'ride',
    null,
    'from home to the station at noon',
    {from: said('home'), where: said('the station'), at: sure(at(25, 12))},
  ],
  ['eat', 'what', 'couscous at 8pm', {what: sure('couscous'), at: sure(at(25, 20))}],
  ['ride', null, 'hello', undefined],
])('to a %s whose open word is %s, “%s” says', (key, editing, words, slots) => {
  const heard = hearSlots({key, editing, slots: {nights: TONIGHT}}, words, NOW)
  expect(heard?.slots).toEqual(slots)
})

test('what was said of days and names none is asked for, and never guessed', () => {
  const heard = hearSlots({key: 'stay', editing: null, slots: {}}, 'sometime in March', NOW)
  expect(heard).toEqual({slots: {}, asks: ['nights']})
  const known = {memory: {}, point: null}
  const stay = newAction('stay', {nights: undefined}, known, false, NOW)
  expect([stay.slots.nights, stay.asks]).toEqual([undefined, ['nights']])
  expect(newAction('stay', {}, known, false, NOW).slots.nights?.weak).toBe(true)
})
