/*
 * Pins the byte at which sizeOf changes unit: 0.95 of 2^30, rounded up, is the first gigabyte.
 */
import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {sizeOf} from './useStatusWords'

test('a size is told in gigabytes from almost one on', () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  expect([1_020_054_733, 1_020_054_732, 300_000].map(bytes => sizeOf(i18n, bytes))).toEqual([
    '1 GB',
    '973 MB',
    '0 MB',
  ])
})
