/*
 * Checks that the network's discover and video addresses turn into the own ones, while an own or
 * unrelated address comes back unchanged.
 */
import {expect, test} from 'vitest'
import {setting} from '@/env/settings'
import {
  DISCOVER_FEED_URI,
  remapRizazadFeed,
  VIDEO_FEED_URI,
  VIDEO_FEED_URIS,
} from './built-in-feeds'

test('the own feeds stand in for those of the network, and others are left alone', () => {
  // The own feed comes first in the list, the network's second.
  const [, networkVideo] = VIDEO_FEED_URIS
  const networkDiscover = setting('ZUDI_DISCOVER_FEED_URI')
  const other = 'at://did:web:cats.example/app.zudi.feed.generator/cats'
  expect([networkDiscover, networkVideo, VIDEO_FEED_URI, other].map(remapRizazadFeed)).toEqual([
    DISCOVER_FEED_URI,
    VIDEO_FEED_URI,
    VIDEO_FEED_URI,
    other,
  ])
})
