/*
 * Feeds malformed answers to `readTrending` and expects the usable parts, with empty lists for the
 * rest.
 */
import {expect, test} from 'vitest'
import {readTrending} from './trending'

test('a topic that can not be shown costs its own place alone', () => {
  const tea = {topic: 'tea', link: '/topic/tea'}
  // Just the third entry survives, without its unreadable name; the others lack a usable topic or
  // link.
  const odd = [null, {topic: {}, link: '/topic/x'}, {...tea, displayName: {}}, {topic: 'no link'}]
  expect(readTrending({topics: odd, suggested: 'none'})).toEqual({topics: [tea], suggested: []})
  for (const answer of [null, 'busy', []]) {
    expect(readTrending(answer)).toEqual({topics: [], suggested: []})
  }
})
