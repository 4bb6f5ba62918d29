/*
 * Checks two rules of the constants against the loaded settings: a seller's take comes back whole
 * from its list price, and feeds of the network lead to the own ones.
 */
import {expect, test} from 'vitest'
import {setting} from '@/env/settings'
import * as constants from './constants'

const {deriveListPrice, deriveSellerTake, remapRizazadFeed} = constants

test('what a seller asks for survives being stored as a list price', () => {
  for (let cents = 1; cents <= 20_000; cents++) {
    const take = cents / 100
    const listed = deriveListPrice(take)
    if (deriveSellerTake(listed) !== take || listed < take) {
      // Reached only by a take that fails: an array never equals this text, so the report shows
      // all three numbers.
      expect([take, listed, deriveSellerTake(listed)]).toBe('the same take')
    }
  }
  expect(deriveListPrice(90)).toBe(100)
})

test('the own feeds stand in for those of the network, and others are left alone', () => {
  const [, networkVideo] = constants.VIDEO_FEED_URIS
  const networkDiscover = setting('ZUDI_DISCOVER_FEED_URI')
  const other = 'at://did:web:cats.example/app.zudi.feed.generator/cats'
  expect(
    [networkDiscover, networkVideo, constants.VIDEO_FEED_URI, other].map(remapRizazadFeed),
  ).toEqual([
    constants.DISCOVER_FEED_URI,
    constants.VIDEO_FEED_URI,
    constants.VIDEO_FEED_URI,
    other,
  ])
})
