/*
 * Checks when an edited section counts as changed, how edits are laid over a section that has
 * changed meanwhile, and how neighbours in a list are exchanged. The first two share one section
 * and one list of schema keys.
 */
import {expect, test} from 'vitest'
import {isEdited, swapped, withEdits} from './edits'

/**
 * `buttonLabel` stands for `button_label` in the keys below, and `future` is in no schema, so it
 * has to come through an edit untouched.
 */
const section = {
  type: 'editorial_hero',
  settings: {buttonLabel: 'Look', heading: 'Hi', future: {a: 1}},
  blocks: [{label: 'Tea'}],
}
const keys = ['heading', 'subheading', 'button_label']

test.each([
  ['nothing', {}, undefined, false],
  ['the same under its other name', {button_label: 'Look'}, undefined, false],
  ['a text that was typed and taken back', {subheading: ''}, undefined, false],
  ['another text', {heading: 'Hello'}, undefined, true],
  ['an emptied text', {heading: ''}, undefined, true],
  ['the same entries', {}, [{label: 'Tea'}], false],
  ['no entry any more', {}, [], true],
])('%s counts as a change: %s', (_, change, blocks, isChange) => {
  // The change is laid over all settings, as the form does it; the second case therefore holds
  // both spellings at once.
  const values = {...section.settings, ...change}
  expect(isEdited(section, {values, blocks}, keys)).toBe(isChange)
})

test('an edit leaves what was changed in other fields since the section was opened', () => {
  // The section as it is by now: its button text and `hidden` changed after opening, and the edit
  // touched only the heading.
  const now = {...section, settings: {...section.settings, buttonLabel: 'Buy'}, hidden: true}
  const values = {...section.settings, heading: 'Hello'}
  const settings = {heading: 'Hello', button_label: 'Buy', future: {a: 1}}
  expect(withEdits(now, section, {values}, keys)).toEqual({...now, settings})
  expect(withEdits(now, section, {values, blocks: []}, keys).blocks).toEqual([])
})

test('what stands at an end goes no further', () => {
  expect(swapped([1, 2, 3], 1, -1)).toEqual([2, 1, 3])
  expect(swapped([1, 2, 3], 2, 1)).toEqual([1, 2, 3])
})
