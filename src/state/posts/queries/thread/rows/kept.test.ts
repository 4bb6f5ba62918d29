/*
 * Checks that `missedAfter` and `withKept` together show a new reply and an earlier one in the
 * same order, whichever of the two the cached thread holds.
 */
import {expect, test} from 'vitest'
import {outline, thread, uriOf} from '../fixtures'
import {missedAfter, withKept} from './kept'

const before = thread([
  [0, 'anchor'],
  [1, 'a'],
  [2, 'earlier'],
])
const [anchor, a] = before
const [mine] = thread([[2, 'mine']])

test.each([
  ['the cache has no room for the reply', before],
  ['the reply has taken the place of the earlier one', [anchor, a, mine]],
])('both answers show where %s', (_, after) => {
  // First case: `mine` is kept under `a`, at depth 1 + 1 = 2. Second case: `earlier` is kept under
  // `mine`.
  const kept = missedAfter(before, after, {parentUri: uriOf('a'), replies: [mine], below: 10})!
  const rows = ['0 anchor', '1 a', '2 mine', '2 earlier']
  const shown = withKept(after, [kept])
  expect(outline(shown)).toEqual(rows)
  // Loaded anew, the thread has both by itself.
  expect(withKept(shown, [kept])).toBe(shown)
})

test('a reply to a post above the anchor stays out of the thread', () => {
  const above = thread([
    [-1, 'root'],
    [0, 'anchor'],
  ])
  const reply = {parentUri: uriOf('root'), replies: [mine], below: 10}
  expect(missedAfter(above, above, reply)).toBeUndefined()
})
