import {expect, test} from 'vitest'
import {DISCOVER_SAVED_FEED, TIMELINE_SAVED_FEED, VIDEO_SAVED_FEED} from '@/atproto/built-in-feeds'
import {DISCOVER, FOLLOWING} from '@/lib/feeds/api/descriptor'
import type {FeedSourceInfo} from '@/state/feeds/queries/source/source'
import {homeFeeds} from './home-feeds'

const saved = {
  you: DISCOVER_SAVED_FEED,
  watch: VIDEO_SAVED_FEED,
  following: TIMELINE_SAVED_FEED,
  clay: {type: 'feed', value: 'at://clay', pinned: true},
}
const infos = [{uri: 'at://clay', feedDescriptor: 'feedgen|at://clay'}] as FeedSourceInfo[]
const names: Record<string, string> = {[DISCOVER]: 'you', [FOLLOWING]: 'following'}

test.each([
  ['you following watch clay', 'you following clay'],
  ['you clay watch following', 'you clay following'],
  ['you clay following-', 'you clay'],
  ['you following clay-', 'you following'],
])('of "%s", Home has "%s"', (feeds, shown) => {
  const records = feeds.split(' ').map(text => {
    const id = text.replace('-', '') as keyof typeof saved
    return {id, ...saved[id], pinned: !text.endsWith('-')}
  })
  const there = homeFeeds(records, infos).map(({feed}) => names[feed] ?? 'clay')
  expect(there.join(' ')).toBe(shown)
})
