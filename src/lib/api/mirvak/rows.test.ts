import {expect, test} from 'vitest'
import {readRows} from './rows'

test('rows that lack what they need are left out, and what is no list is a failure', () => {
  const good = {id: 'a', status: 'paid'}
  expect(
    readRows([good, null, 7, {id: 'b'}, {id: null, status: 'paid'}], ['id', 'status']),
  ).toEqual([good])
  for (const wrong of [undefined, 7, {orders: []}]) expect(() => readRows(wrong, [])).toThrow()
})
