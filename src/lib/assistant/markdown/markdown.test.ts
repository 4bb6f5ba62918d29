import {expect, test} from 'vitest'
import {listItems, parseBlocks} from './blocks'
import {parseSpans, plainOf} from './spans'

const fence = '```'
const text = (content: string) => ({type: 'text', content})

test.each([
  ['Hello', [text('Hello')]],
  [
    `${fence}js\na\n\nb\n${fence}\nend`,
    [{type: 'code', lang: 'js', content: 'a\n\nb'}, text('end')],
  ],
  [`${fence}\nnever closed`, [{type: 'code', content: 'never closed'}]],
  ['### One', [{type: 'heading', level: 3, content: 'One'}]],
  ['#### One\n#two', [text('#### One\n#two')]],
  ['# ', []],
  ['- a\n  b\n- c', [{type: 'list', content: '- a\n  b\n- c'}]],
  [
    '- a\n\n- b',
    [
      {type: 'list', content: '- a'},
      {type: 'list', content: '- b'},
    ],
  ],
  ['words\n1. a\n2. b', [text('words'), {type: 'list', content: '1. a\n2. b'}]],
  ['- ', [{type: 'list', content: '- '}]],
  ['\n\n', []],
])('%j is cut into blocks', (answer, blocks) => {
  expect(parseBlocks(answer)).toEqual(blocks)
})

test('a list has items, items of items, and lines that go on', () => {
  expect(listItems('- a\n  and more\n  1. b\n    * c\n- d')).toEqual([
    {marker: '•', text: 'a\nand more', depth: 0},
    {marker: '1.', text: 'b', depth: 1},
    {marker: '•', text: 'c', depth: 2},
    {marker: '•', text: 'd', depth: 0},
  ])
})

test.each([
  ['plain', 'e0 plain'],
  ['**a*', 't0 *|i1 a'],
  ['**a*b**', 't0 *|i1 a|e4 b**'],
  ['a **b** `c*` d', 't0 a |b2 b|t7  |c8 c*|e12  d'],
  ['[x](http://a) [y](b)', 'l0 x|t13  |l14 y'],
])('%j has its spans', (line, spans) => {
  expect(
    parseSpans(line)
      .map(({key, text}) => `${key} ${text}`)
      .join('|'),
  ).toBe(spans)
})

test('aloud, the marks are silent', () => {
  expect(plainOf('## *Tea*\n- **mint** [here](x)\n- two')).toBe('Tea\n\nmint here\ntwo')
})
