/*
 * Checks the steps between a stored look and a drawn page: `paletteToVars` turns a palette into
 * CSS variables, `mergeLook` lays one over a theme's settings, and the schema helpers bring edited
 * settings into the names and order of their kind. The functions are called directly, with no
 * server.
 */
import {expect, test} from 'vitest'
import {mergeLook} from './merge'
import {camelOf, normalizeToSchema, readSetting} from './schema'
import {type Palette, paletteToVars} from './vars'

test('a look becomes variables, in the page’s own order', () => {
  const vars = paletteToVars({
    layout: {borderRadius: 12},
    typography: {headingFont: 'Serif', bodyFont: 'Sans'},
    colors: {textMuted: '#777777', secondary: '#0f6b66', surface: '#eeeeee'},
    accentColor: '#FE2C55',
    textColor: '#111111',
    backgroundColor: '#ffffff',
  })
  // Entries are compared as a list because `toEqual` on objects ignores the order of keys, and the
  // order is part of what is checked.
  expect(Object.entries(vars)).toEqual([
    ['--store-bg', '#ffffff'],
    ['--store-text', '#111111'],
    ['--store-primary', '#FE2C55'],
    ['--store-bg-secondary', '#eeeeee'],
    ['--store-secondary', '#0f6b66'],
    ['--store-text-muted', '#777777'],
    ['--store-font', 'Sans'],
    ['--store-font-heading', 'Serif'],
    ['--store-radius-sm', '8px'],
    ['--store-radius', '12px'],
    ['--store-radius-lg', '16px'],
    ['--store-radius-xl', '20px'],
  ])
})

// The four corners are the radius less 4, the radius, and the radius plus 4 and plus 8. Only the
// smallest stops at 0: a radius of 2 gives 0, 2, 6 and 10, while -2 stays -2 in the second place.
test.each<[string, Palette, string[]]>([
  ['a text', {layout: {borderRadius: '8'}}, ['4px', '8px', '12px', '16px']],
  ['half a pixel', {layout: {borderRadius: 12.5}}, ['8.5px', '12.5px', '16.5px', '20.5px']],
  ['small', {layout: {borderRadius: 2}}, ['0px', '2px', '6px', '10px']],
  ['below 0', {layout: {borderRadius: -2}}, ['0px', '-2px', '2px', '6px']],
  ['the other name’s null', {layout: {border_radius: null}}, ['0px', '0px', '4px', '8px']],
  ['null alone', {layout: {borderRadius: null}}, []],
  ['no number', {layout: {borderRadius: 'round'}}, []],
])('corners from a radius that is %s', (_, palette, corners) => {
  expect(Object.values(paletteToVars(palette))).toEqual(corners)
})

test('what can’t be a value makes no variable, and the second name is read only without the first', () => {
  expect(paletteToVars({accentColor: 0})).toEqual({'--store-primary': '0'})
  for (const accentColor of [true, '', null, Number.NaN, {}]) {
    expect(paletteToVars({accentColor})).toEqual({})
  }
  // An empty text still counts as the first name being there, so the second isn't read; null, in
  // the next case, lets it through.
  expect(paletteToVars({colors: {textMuted: '', text_muted: '#777777'}})).toEqual({})
  expect(paletteToVars({colors: {textMuted: null, text_muted: '#777777'}})).toEqual({
    '--store-text-muted': '#777777',
  })
})

test('a look is laid over settings, and takes away the top colours that it lacks', () => {
  const stored = {
    accentColor: '#111111',
    textColor: '#222222',
    header: {sticky: true},
    preset: 'clay',
    colors: {primary: '#111111', accent: '#111111', surface: '#eeeeee'},
  }
  // The copy shows afterwards that merging left the stored settings, nested groups included,
  // untouched.
  const before = structuredClone(stored)
  // `textColor` goes because the look has none, whereas `colors` is merged key by key and keeps
  // its `primary`.
  expect(mergeLook(stored, {accentColor: '#FE2C55', colors: {surface: '#ffffff'}})).toEqual({
    accentColor: '#FE2C55',
    header: {sticky: true},
    preset: 'clay',
    colors: {primary: '#111111', accent: '#111111', surface: '#ffffff'},
    typography: {},
    layout: {},
  })
  expect(stored).toEqual(before)
  const look = {accentColor: '#1', textColor: '#2', backgroundColor: '#3'}
  for (const nothing of [null, undefined, 'clay', []]) {
    expect(mergeLook(nothing, look)).toEqual({...look, colors: {}, typography: {}, layout: {}})
  }
})

test('edited settings get the order and the names of their kind', () => {
  const tidy = normalizeToSchema({extra: 1, buttonLabel: 'Go', heading: null}, [
    'heading',
    'subheading',
    'button_label',
  ])
  // A null is still a value and is kept, `subheading` isn't invented, and a key unknown to the
  // kind goes last.
  expect(Object.entries(tidy)).toEqual([
    ['heading', null],
    ['button_label', 'Go'],
    ['extra', 1],
  ])
  expect(readSetting({button_label: 'Old', buttonLabel: 'Other'}, 'button_label')).toBe('Old')
  // A leading underscore stays, and a doubled one shrinks to one without raising the next letter.
  expect(['button_label', '_own_2_x', 'two__marks'].map(camelOf)).toEqual([
    'buttonLabel',
    '_own2X',
    'two_marks',
  ])
})
