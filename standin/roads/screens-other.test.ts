import {expect, test} from 'vitest'
import {openHalf} from './screens'

test('a phone opens the other half of all screens', async () => {
  expect(await openHalf(1)).toEqual([])
}, 600_000)
