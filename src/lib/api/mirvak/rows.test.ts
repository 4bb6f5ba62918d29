import {expect, test} from 'vitest'
import {having, id, need, text} from '@/atproto/lexicon/read'
import {readRows} from './rows'

test('rows that lack what they need are left out, and what is no list is a failure', () => {
  const good = {id: 'a', status: 'paid'}
  const read = having({id: need(id), status: need(text)})
  expect(readRows([good, null, 7, {id: 'b'}, {id: null, status: 'paid'}], read)).toEqual([good])
  for (const wrong of [undefined, 7, {orders: []}]) expect(() => readRows(wrong, read)).toThrow()
})
