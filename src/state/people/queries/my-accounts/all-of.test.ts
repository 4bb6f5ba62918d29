import {expect, test} from 'vitest'
import {readAllOf} from './all-of'

test('whom somebody blocked long ago stays blocked, however many came since', async () => {
  const blocked = Array.from({length: 1300}, (_, i) => ({did: `did:plc:${i}`}))
  const all = await readAllOf(async (cursor = '0') => {
    const end = Number(cursor) + 100
    return {people: blocked.slice(Number(cursor), end), cursor: end < 1300 ? `${end}` : undefined}
  })
  expect(all.size).toBe(1300)
})
