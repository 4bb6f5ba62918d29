/*
 * Checks which question a draft leads to next, and whether it already holds enough to be made. The
 * two are tested side by side because they can differ: an optional town is still asked for when
 * the draft could be made without it.
 */
import {expect, test} from 'vitest'
import {BLANK_DRAFT, type ProjectDraft} from './draft'
import {canBeMade, nextQuestion, questionWithOffers} from './questions'

const room = {key: 'standard-room', title: 'Standard', guests: 2, take: 300, rooms: 1, seeded: true}
const fez = {city: 'Fez', address: '', country: 'MA', sure: true}
const draft = (fields: Partial<ProjectDraft>): ProjectDraft => ({...BLANK_DRAFT, ...fields})
const riad = draft({kind: 'stay', placeKind: 'riad', name: 'Dar Lina', place: fez, rooms: [room]})

// The third column is the question just left. The same shop is asked for its town at first, but
// not after 'town', while a missing name comes back even after the later 'offer'.
test.each([
  ['nothing is said', {}, undefined, 'what', false],
  ['the kind alone', {kind: 'stay'}, undefined, 'type', false],
  ['no name yet', {...riad, name: ' '}, undefined, 'name', false],
  ['a town that was only typed', {...riad, place: {...fez, sure: false}}, undefined, 'town', false],
  ['a room without a price', {...riad, rooms: [{...room, take: 0}]}, undefined, 'offer', false],
  ['all is said', riad, undefined, '', true],
  // What can be left out is asked for once, and never holds up.
  [
    'a shop without a town',
    {kind: 'shop', playbook: 'ecommerce', name: 'Kiln'},
    undefined,
    'town',
    true,
  ],
  ['and after that', {kind: 'shop', playbook: 'ecommerce', name: 'Kiln'}, 'town', '', true],
  // What was passed by comes again.
  ['a name that was passed by', {...riad, name: ''}, 'offer', 'name', false],
] as const)('the next question: %s', (_, fields, from, question, isWhole) => {
  const now = draft(fields as Partial<ProjectDraft>)
  expect([nextQuestion(now, from), canBeMade(now)]).toEqual([question, isWhole])
})

test('rooms that arrive are shown, but take no field from under the fingers', () => {
  // The priced room moves the riad on from 'town'. A name still blank keeps its question, and a
  // shop without rooms or offers stays put.
  expect(questionWithOffers(riad, 'town')).toBe('offer')
  expect(questionWithOffers({...riad, name: ''}, 'name')).toBe('name')
  expect(questionWithOffers(draft({kind: 'shop', name: 'Kiln'}), 'town')).toBe('town')
})
