/*
 * Folds lists of events over a starting chair with chairAfter and compares what comes out. Each
 * table row gives the fields that differ from the empty chair, the events, and the fields expected
 * afterwards. The last test compares by reference, since a match event that changes nothing has to
 * hand back the same object.
 */
import {expect, test} from 'vitest'
import {type Chair, type ChairEvent, chairAfter, EMPTY_CHAIR} from './chair'

const match = {
  type: 'match',
  stage: '1 playing',
  legal: new Set(['AS', 'KS'] as const),
  mayAccuse: true,
  isOver: false,
} as const
const after = (events: ChairEvent[], chair: Partial<Chair> = {}) =>
  events.reduce(chairAfter, {...EMPTY_CHAIR, ...chair})

test.each<[string, Partial<Chair>, ChairEvent[], Partial<Chair>]>([
  ['a card stays lifted that may be played', {lifted: 'AS'}, [match], {lifted: 'AS'}],
  ['another one goes back into the hand', {lifted: '7H'}, [match], {lifted: null}],
  [
    'out of turn any card may lie lifted',
    {lifted: '7H'},
    [{...match, legal: null}],
    {lifted: '7H'},
  ],
  [
    'new cards lie in the hand',
    {lifted: 'AS', hinted: 'KS'},
    [{type: 'deal'}],
    {lifted: null, hinted: null},
  ],
  ['the next hand asks again', {agreed: '1 handOver'}, [match], {agreed: null}],
  ['the result is cleared away with its hand', {isBoardDue: true}, [match], {isBoardDue: false}],
  [
    'a claim that comes too late ends with a word',
    {sheet: 'emji', told: 3},
    [{...match, mayAccuse: false}],
    {sheet: null, said: {kind: 'emji_late'}, told: 4},
  ],
  ['other sheets stay', {sheet: 'scores'}, [{...match, mayAccuse: false}], {sheet: 'scores'}],
])('%s', (_, before, events, expected) => {
  // Only the fields named in the row are compared, so a change to another one passes unnoticed.
  expect(after(events, before)).toMatchObject(expected)
})

test('a match that changes nothing gives the same chair', () => {
  const chair = after([match, {type: 'lift', card: 'AS'}, {type: 'open', sheet: 'emji'}])
  expect(chairAfter(chair, match)).toBe(chair)
})
