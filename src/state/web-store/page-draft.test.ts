/*
 * Tests the editing of a page against its stored form: what counts as a change, what a running
 * save leaves over, and how a draft takes in changes made elsewhere. Rows are found by id, so a
 * section stays the same one after it was moved. Drafts are plain values, and each step makes a
 * new one to compare with those before.
 */
import {expect, test} from 'vitest'
import type {Section} from '@/lib/web-store/kinds'
import {
  afterSave,
  changeRow,
  follow,
  isChanged,
  isUnsent,
  moveRow,
  openPage,
  type PageDraft,
  type Row,
  rowOf,
} from './page-draft'

const section = (type: string, heading = type): Section => ({
  type,
  settings: {heading},
  blocks: [],
})
const PAGE = ['a', 'b', 'c'].map(type => section(type))
const typesOf = (rows: readonly Section[]) => rows.map(({type}) => type).join('')
const headingsOf = (rows: readonly Section[]) => rows.map(({settings}) => settings.heading)
/**
 * Leaves out sent, so the result is measured against what is stored.
 */
const edit = (draft: PageDraft, change: (rows: readonly Row[]) => readonly Row[]): PageDraft => ({
  stored: draft.stored,
  rows: change(draft.rows),
})
const hide = (rows: readonly Row[], at: number) => changeRow(rows, rows[at].id, {hidden: true})

test('what ends as it began is no change', () => {
  const draft = openPage(PAGE)
  const [{id}] = draft.rows
  const moved = edit(draft, rows => moveRow(rows, id, 1))
  expect([typesOf(moved.rows), isChanged(moved)]).toEqual(['bac', true])
  expect(isChanged(edit(moved, rows => moveRow(rows, id, -1)))).toBe(false)
  expect(isChanged(edit(draft, rows => changeRow(rows, id, {hidden: false})))).toBe(false)
})

test.each([
  [0, -1],
  [2, 1],
] as const)('section %i does not leave the page', (at, by) => {
  const {rows} = openPage(PAGE)
  // The same array comes back, not a copy, when there is no neighbour to change places with.
  expect(moveRow(rows, rows[at].id, by)).toBe(rows)
})

test('what is changed while a save runs is left to save', () => {
  const sent = edit(openPage(PAGE), rows => moveRow(rows, rows[0].id, 1))
  // Hides 'c' after 'bac' was sent, so this is the one change that the save doesn't take along.
  const meanwhile = edit(sent, rows => hide(rows, 2))
  const after = afterSave(meanwhile, sent.rows)
  // With sent in place, only what came after it is unsent: nothing in the first draft, the hidden
  // row in the second.
  expect([sent, meanwhile].map(draft => isUnsent({...draft, sent: sent.rows}))).toEqual([
    false,
    true,
  ])
  expect([sent, after].map(isUnsent)).toEqual([true, true])
  expect(isChanged(after)).toBe(true)
  // The moved order is now the stored one, so showing 'c' again leaves no change.
  expect(isChanged(edit(after, rows => changeRow(rows, rows[2].id, {hidden: false})))).toBe(false)
  expect(isChanged(afterSave(sent, sent.rows))).toBe(false)
})

test('a section that was edited elsewhere is not set back by the next save', () => {
  const draft = openPage(PAGE)
  // Kinds and order are the same and only a heading is new, so the sections can be matched by
  // place.
  const elsewhere = [section('a', 'New'), PAGE[1], PAGE[2]]
  expect(headingsOf(follow(draft, elsewhere).rows)).toEqual(['New', 'b', 'c'])

  // 'a' was moved but not written in, so it takes the new heading at its new place, while the
  // hidden 'c' stays hidden.
  const moved = edit(draft, rows => hide(moveRow(rows, rows[0].id, 1), 2))
  const after = follow(moved, elsewhere)
  expect(headingsOf(after.rows)).toEqual(['b', 'New', 'c'])
  expect(after.rows[2].hidden).toBe(true)

  const written = edit(draft, rows => changeRow(rows, rows[0].id, {settings: {heading: 'Mine'}}))
  expect(headingsOf(follow(written, elsewhere).rows)).toEqual(['Mine', 'b', 'c'])
})

test('a page that has other sections now replaces what was not touched, and nothing that was', () => {
  const draft = openPage(PAGE)
  const other = [section('x')]
  expect(typesOf(follow(draft, other).rows)).toBe('x')
  // One added section makes the whole draft count as changed, so all four rows stay, and they
  // still differ from the new page.
  const added = edit(draft, rows => [...rows, rowOf(section('d'))])
  const after = follow(added, other)
  expect([typesOf(after.rows), isChanged(after)]).toEqual(['abcd', true])
})
