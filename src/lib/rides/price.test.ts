import {expect, test} from 'vitest'
import {higherPrice} from './price'

test.each([
  [25, 30],
  [30, 40],
  [14, 20],
  [100, 120],
  [undefined, undefined],
  [0, undefined],
])('after %s one offers %s', (last, next) => {
  expect(higherPrice(last)).toBe(next)
})
