import {expect, test} from 'vitest'
import {consumePendingDrawerReopen, setPendingDrawerReopen} from './open'

test('a wish to open the drawer again is told once', () => {
  setPendingDrawerReopen(true)
  expect([consumePendingDrawerReopen(), consumePendingDrawerReopen()]).toEqual([true, false])
})
