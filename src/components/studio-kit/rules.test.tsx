import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {fromStart} from '@/components/kit/along'
import {itemsOf} from '@/components/kit/items'
import {themes} from '@/components/theme'
import {tallyOf} from './Count'
import {nameOf, personName} from './names'
import {figureText} from './Stat'
import {columnsOf} from './StatGroup'
import {keyTarget, moveTo, newRow, type Row, revealOffset, scrolledTo, settle} from './sibling-row'
import {linesAbove} from './surface-items'
import {toneColor, toneForRole} from './tones'

i18n.loadAndActivate({locale: 'en', messages: {}})

test.each([
  ['Amina', 'amina.example', 'Amina'],
  ['did:plc:abc', 'Amina.Example', 'amina.example'],
  ['\u200f @DID:plc:abc', 'did:web:x', null],
  ['', 'handle.invalid', null],
  [undefined, undefined, null],
])('%s with the handle %s is called %s', (displayName, handle, name) => {
  expect(nameOf(displayName, handle)).toBe(name)
  expect(personName(i18n, {displayName, handle})).toBe(name ?? 'Somebody')
})

test('a status role has a tone, and a tone its colour in each theme', () => {
  expect(toneForRole('danger')).toBe('negative')
  expect(toneForRole('toString')).toBeUndefined()
  expect(toneColor(themes.light, 'warning')).toBe('#B45309')
  expect(toneColor(themes.dim, 'warning')).toBe('#D97706')
  expect(toneColor(themes.light, 'pink')).toBeUndefined()
})

test('a count is whole and never negative', () => {
  expect([3.9, -3, Number.NaN, '7', undefined].map(tallyOf)).toEqual([3, 0, 0, 0, 0])
})

test('a figure that is not known yet is no zero', () => {
  expect(figureText(i18n, {})).toBe('–')
  expect(figureText(i18n, {count: 0})).toBe('0')
  expect(figureText(i18n, {count: 18240}, true)).toBe('18.2K')
  expect(figureText(i18n, {count: 9999}, true)).toBe('9,999')
  expect(figureText(i18n, {amount: 5, currency: 'EUR'})).toBe('€5.00')
})

test('on a phone, four figures and more stand in two columns', () => {
  expect([0, 3, 4, 5].map(count => columnsOf(count, false))).toEqual([1, 3, 2, 2])
  expect(columnsOf(5, true)).toBe(5)
})

test('lines stand between the rows that are seen, fragments or not', () => {
  const items = itemsOf([
    <i key="a" />,
    <>
      <i key="b" />
      <i key="c" />
    </>,
    null,
    <i key="d" />,
  ])
  const keys = items.map(({key}) => key)
  expect(keys.map(key => key.at(-1))).toEqual(['a', 'b', 'c', 'd'])
  expect(keys[1]).toMatch(/\/.*b$/)
  expect(linesAbove(items, new Set())).toEqual(new Set(keys.slice(1)))
  expect(linesAbove(items, new Set([keys[0], keys[2]]))).toEqual(new Set([keys[3]]))
})

/** Ten pills of 90 with gaps of 10, in a window of 300. */
function wideRow(rtl: boolean): Row {
  const row = {...newRow(), width: 300, content: 1000}
  for (let i = 0; i < 10; i++) row.frames.set(`${i}`, {x: fromStart(i, 9, rtl) * 100, width: 90})
  return row
}

test.each([
  ['left to right', false, undefined, 406],
  ['right to left', true, 700, 284],
])(
  'a row that reads %s starts at its first pill and brings the chosen one into view',
  (_, rtl, first, chosen) => {
    expect(settle(wideRow(rtl), '0', rtl)).toBe(first)
    expect(settle(wideRow(rtl), '6', rtl)).toBe(chosen)
  },
)

test('a row waits for what it has to measure, and then leaves the user’s own position alone', () => {
  const row = wideRow(false)
  row.frames.delete('6')
  expect(settle(row, '6', false)).toBeUndefined()
  expect(row.placed).toBe(false)
  settle(row, '0', false)
  scrolledTo(row, 500, 800, false)
  expect(row.scrolled).toBe(false)
  scrolledTo(row, 500, 1000, false)
  expect(settle(row, '0', false)).toBeUndefined()
  expect(row.x).toBe(500)
})

test('from the right, the reading start holds when the row becomes wider', () => {
  const row = wideRow(true)
  settle(row, undefined, true)
  row.content = 1200
  expect(settle(row, undefined, true)).toBe(900)
})

test('a row moves no further than it must, and never beyond its ends', () => {
  const row = wideRow(false)
  expect(revealOffset(row, 100, '2')).toBe(100)
  expect(revealOffset(row, 250, '2')).toBe(184)
  expect(moveTo(row, 5000, false)).toBe(700)
  expect(moveTo(row, 700.2, false)).toBeUndefined()
})

test.each([
  ['ArrowRight', 2, false, 2],
  ['ArrowRight', 2, true, 1],
  ['ArrowLeft', 0, false, 0],
  ['ArrowLeft', -1, true, 0],
  ['End', 0, true, 2],
  ['Enter', 0, false, undefined],
])('%s on pill %i (from the right: %s) leads to %s', (key, at, rtl, target) => {
  expect(keyTarget(key, at, 3, rtl)).toBe(target)
})
