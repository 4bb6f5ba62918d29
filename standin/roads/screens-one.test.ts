import {expect, test} from 'vitest'
import {openHalf} from './screens'

test('a phone opens the one half of all screens', async () => {
  expect(await openHalf(0)).toEqual([])
}, 600_000)
