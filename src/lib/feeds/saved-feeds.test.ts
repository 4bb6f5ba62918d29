import {expect, test} from 'vitest'
import {DISCOVER_FEED_URI, VIDEO_FEED_URI} from '@/atproto/built-in-feeds'
import {isSame, move, neighbourOf, togglePinned, withTimeline} from './saved-feeds'

/** "a*" is pinned; "you" is the feed that stands first for everybody, "watch" has a room of its own. */
const feed = (text: string) => {
  const id = text.replace('*', '')
  const value = {you: DISCOVER_FEED_URI, watch: VIDEO_FEED_URI}[id] ?? id
  return {id, type: 'feed', value, pinned: text.endsWith('*')}
}
const feeds = ['you*', 'a*', 'b', 'watch*', 'c*', 'd'].map(feed)
const show = (list: typeof feeds) => list.map(({id, pinned}) => (pinned ? `${id}*` : id)).join(' ')

test.each([
  ['c*', -1, 'you* c* b watch* a* d'],
  ['a*', 1, 'you* c* b watch* a* d'],
  ['b', 1, 'you* a* d watch* c* b'],
  // Nothing passes the first, and no feed leaves its section.
  ['a*', -1, show(feeds)],
  ['you*', 1, show(feeds)],
  ['watch*', 1, show(feeds)],
  ['c*', 1, show(feeds)],
  ['b', -1, show(feeds)],
] as const)('%s moves by %i', (which, step, after) => {
  expect(show(move(feeds, feed(which), step))).toBe(after)
  expect(Boolean(neighbourOf(feeds, feed(which), step))).toBe(after !== show(feeds))
})

test('what is pinned or unpinned goes to the end of its new section, with its id', () => {
  expect(show(togglePinned(feeds, feed('b')))).toBe('you* a* watch* c* d b*')
  expect(show(togglePinned(feeds, feed('a*')))).toBe('you* b watch* c* d a')
})

test('a timeline that is put back is a record of its own', () => {
  const [first, second] = [withTimeline([]), withTimeline([])].map(([one]) => one)
  expect(first).toMatchObject({type: 'timeline', pinned: true})
  expect(first.id).not.toBe(second.id)
})

test.each([
  ['c*', true],
  ['a*', false],
])('%s, unpinned and pinned again, leaves nothing to save: %s', (which, isIt) => {
  const {id} = feed(which)
  const twice = togglePinned(togglePinned(feeds, feed(which)), feed(id))
  expect(isSame(twice, feeds)).toBe(isIt)
})
