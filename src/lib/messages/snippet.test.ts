import {expect, test} from 'vitest'
import {snippetOf} from './snippet'

const LONG = 'Bring the small kiln, both lamps and, if there is room, the blue bowl'

test.each([
  ['The blue bowl', 'BLUE', ['The ', 'blue', ' bowl']],
  ['Le bol de Léïla est là', 'leila', ['Le bol de ', 'Léïla', ' est là']],
  ['Le bol de Le\u0301a\u0300 !', 'lea', ['Le bol de ', 'Le\u0301a\u0300', ' !']],
  ['القِدْر عند بابي', 'القدر', ['', 'القِدْر', ' عند بابي']],
  ['👩‍🍳 tea 🍵', '🍵', ['👩‍🍳 tea ', '🍵', '']],
  ['two\n\nlines', 'two lines', ['', 'two lines', '']],
  [LONG, 'bowl', ['… if there is room, the blue ', 'bowl', '']],
  ['nothing of it', 'tea', ['nothing of it', '', '']],
  ['two blanks', '  ', ['two blanks', '', '']],
])('%j, searched for %j', (text, query, parts) => {
  expect(snippetOf(text, query)).toEqual(parts)
})
