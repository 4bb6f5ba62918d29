/*
 * Checks parseFeed row by row: each descriptor is parsed and compared with the fields that matter
 * for it. The rows cover the fall back to the home timeline, the fields between the bars, and the
 * remapping of feed generators with and without "open".
 */
import {expect, test} from 'vitest'
import {DISCOVER_FEED_URI, VIDEO_FEED_URI} from '@/atproto/built-in-feeds'
import {setting} from '@/env/settings'
import {parseFeed} from './descriptor'

const other = 'at://did:web:x.test/app.zudi.feed.generator/a'
/**
 * These two are the addresses that parseFeed swaps for the own feeds, unless "open" follows them.
 */
const discover = setting('ZUDI_DISCOVER_FEED_URI')
const video = setting('ZUDI_VIDEO_FEED_URI')

test.each([
  ['following', {kind: 'following'}],
  ['anything', {kind: 'following'}],
  ['author|did:web:x.test|posts_with_replies', {kind: 'author', filter: 'posts_with_replies'}],
  ['posts|at://a,at://b', {kind: 'posts', subject: 'at://a,at://b'}],
  [`feedgen|${other}`, {subject: other, isDiscover: false, isVideo: false}],
  [`feedgen|${DISCOVER_FEED_URI}|suggested`, {filter: 'suggested', isDiscover: true}],
  // The own feeds stand in for the network's, unless these are asked for as they are.
  [`feedgen|${discover}`, {subject: DISCOVER_FEED_URI, isDiscover: true}],
  [`feedgen|${discover}|open`, {subject: discover, isDiscover: false}],
  [`feedgen|${video}`, {subject: VIDEO_FEED_URI, isVideo: true}],
  [`feedgen|${video}|open`, {subject: video, isVideo: true}],
  [`list|${DISCOVER_FEED_URI}`, {kind: 'list', isDiscover: false}],
])('%s', (descriptor, parsed) => {
  // Compares only the fields a row names, so a row may leave out kind or filter.
  expect(parseFeed(descriptor)).toMatchObject(parsed)
})
