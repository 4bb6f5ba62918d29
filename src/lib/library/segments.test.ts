/*
 * Runs whole texts through parseTimedSegments and looks at the sentences, speakers and times that
 * come out, then at the two helpers a player needs. segmentAt finds the sentence for a second, and
 * isParsed decides whether an earlier result still holds. The split into sentences is tested only
 * through the parser.
 */
import {expect, test} from 'vitest'
import {isParsed, parseTimedSegments, segmentAt} from './segments'

const TALK = `# Title
[00:00]
**Kenza:** You went for a week, and stayed.

**Jonas:** A man had a boat there, *older* than his house. He asked me how long she would float.
**Jonas:** I had no answer at all for him.
[00:20]
## A heading is not read
- Eleven planks, soft as bread.
- A mast that leaned towards home.
[01:00] **Kenza:** Did she float?`

test('a talk is laid along its times, sentence by sentence', () => {
  const segments = parseTimedSegments(TALK, 72_000)
  // A speaker is set only on the first sentence after a change, so Jonas's later ones have none,
  // even where his name is written again.
  expect(segments.map(({speaker, text}) => [speaker, text])).toEqual([
    ['Kenza', 'You went for a week, and stayed.'],
    ['Jonas', 'A man had a boat there, older than his house.'],
    [undefined, 'He asked me how long she would float.'],
    [undefined, 'I had no answer at all for him.'],
    [undefined, 'Eleven planks, soft as bread.'],
    [undefined, 'A mast that leaned towards home.'],
    ['Kenza', 'Did she float?'],
  ])
  const starts = segments.map(({startSec}) => startSec)
  expect(starts).toEqual([...starts].sort((one, other) => one - other))
  // Places 0, 4 and 6 are the first sentences after a written time, and so start exactly on it.
  // The others start at a share of their stretch.
  expect([starts[0], starts[4], starts[6]]).toEqual([0, 20, 60])
  // Each sentence ends where the next starts, and the last one with the voice, at 72 seconds.
  expect(segments.map(({endSec}) => endSec)).toEqual([...starts.slice(1), 72])
  expect(segments[segmentAt(segments, 20)].text).toBe('Eleven planks, soft as bread.')
})

test('a text without times shares the whole length by its letters', () => {
  // 30 letters, above the 24 below which neighbours are joined. The lines hold 30, 60 and 30 of
  // 120 letters, so they get 25, 50 and 25 of the 100 seconds.
  const ten = 'abcdefghijklmnopqrstuvwxyz 123'
  expect(parseTimedSegments(`${ten}\n${ten}${ten}\n${ten}`, 100_000)).toMatchObject([
    {index: 0, startSec: 0, endSec: 25},
    {index: 1, startSec: 25, endSec: 75},
    {index: 2, startSec: 75, endSec: 100},
  ])
})

test.each([
  [
    'a time that the voice never reaches',
    'We left at dawn, all of us.\n[10:00] am, and no bus came.',
  ],
  [
    'a time before the last one',
    '[00:30] We left at dawn, all of us.\n[00:10] Then we came back to it.',
  ],
])('%s is a part of the story', (_, text) => {
  // A refused time opens no stretch, so both sentences share the one before it.
  const [first, second] = parseTimedSegments(text, 60_000)
  expect(second.startSec).toBeGreaterThan(first.startSec)
  expect(second.endSec).toBe(60)
})

test.each([
  [
    'short ones stay together',
    'Yes. I did. And then I went home again, alone. Nobody in the house had asked me why.',
    2,
  ],
  ['an abbreviation ends none', 'It was seven o’clock a.m. when the bus left us there.', 1],
  ['a quote ends with its mark', '“Nobody asked me about it.” Then he closed the door on us.', 2],
  ['also in French', '« Mer agitée. Visibilité bonne. » Je lis lentement, ce soir.', 2],
  ['in Arabic', 'متى نرى شيئًا من هذه النار؟ قال أبي إنه يوم الخميس القادم.', 2],
])('sentences: %s', (_, text, count) => {
  expect(parseTimedSegments(text, 60_000)).toHaveLength(count)
})

test('finds the sentence that is heard', () => {
  const segments = parseTimedSegments(
    '[00:05] One long sentence stands here.\n[00:10] And one more.',
    60_000,
  )
  // 9.9 stays with the first sentence, since the tolerance is only 0.05 seconds. 90 lies past the
  // end and keeps the last.
  const at = [0, 5, 9.9, 10, 59, 90].map(seconds => segmentAt(segments, seconds))
  expect(at).toEqual([-1, 0, 0, 1, 1, 1])
  expect(segmentAt([], 3)).toBe(-1)
})

test('only another text, or a length that is really another one, is parsed anew', () => {
  const last = {content: 'a', durationMs: 754_000}
  // 321 of 754,000 ms is far below the tenth that is allowed; 146,000 is about 19 percent.
  expect(isParsed(last, {content: 'a', durationMs: 754_321})).toBe(true)
  expect(isParsed(last, {content: 'a', durationMs: 900_000})).toBe(false)
  expect(isParsed(last, {content: 'b', durationMs: 754_000})).toBe(false)
  expect(isParsed(undefined, last)).toBe(false)
})
