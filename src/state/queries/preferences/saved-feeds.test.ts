/*
 * Checks how stored feeds are shown and how a new list is written over them. `feed` makes a record
 * from a short text and `show` turns it back, so lists are compared as texts.
 */
import {expect, test} from 'vitest'
import {DISCOVER_FEED_URI, VIDEO_FEED_URI} from '@/atproto/built-in-feeds'
import {overwriteFeeds, readFeeds} from './saved-feeds'

const names: Record<string, string> = {
  discover: DISCOVER_FEED_URI,
  video: VIDEO_FEED_URI,
  'network discover': 'at://did:web:feeds.zudi.test/app.zudi.feed.generator/discover',
}
/** "a*" is a pinned feed, "?x" one of a kind that is not known here. */
const feed = (text: string) => {
  const name = text.replace(/[*?]/g, '')
  const type = text.startsWith('?') ? 'unknown' : 'feed'
  return {id: name, type, value: names[name] ?? name, pinned: text.endsWith('*')}
}
const show = (feeds: ReturnType<typeof feed>[]) =>
  feeds.map(({value, pinned, type}) => {
    const name = Object.keys(names).find(key => names[key] === value) ?? value
    return `${type === 'unknown' ? '?' : ''}${name}${pinned ? '*' : ''}`
  })

// Both built-in feeds end up pinned, and are put in front when missing. In the last case "?x" is
// dropped and the network's discover feed gives way to the app's own.
test.each([
  [
    ['a', 'discover', 'video*', 'b'],
    ['discover*', 'a', 'video*', 'b'],
  ],
  [['a'], ['discover*', 'video*', 'a']],
  [
    ['?x', 'network discover*', 'video'],
    ['discover*', 'video*'],
  ],
])('%j is shown as %j', (stored, shown) => {
  expect(show(readFeeds(stored.map(feed)))).toEqual(shown)
})

test('a new list keeps what another app has stored and this one can not show', () => {
  const stored = overwriteFeeds(['?x', 'b'].map(feed), [feed('a')])
  // "b" goes because the new list leaves it out; "?x" stays, at the end, because its kind is
  // unknown.
  expect(show(stored)).toEqual(['video*', 'discover*', 'a', '?x'])
  expect(stored[0].id).toBe(`required-${VIDEO_FEED_URI}`)
})
