import {expect, test} from 'vitest'
import {list, need, or, row, some, text} from './read'

test('what is missing in a part of a record leaves the default beside it', () => {
  const read = some(
    row<{id: string; muted: string[]; note?: string}>({
      id: need(text),
      muted: or(list(text), []),
      note: text,
    }),
  )
  for (const wrong of [null, undefined]) {
    expect({muted: ['a'], note: 'b', ...read({muted: wrong, note: wrong})}).toEqual({
      muted: ['a'],
      note: 'b',
    })
  }
})
