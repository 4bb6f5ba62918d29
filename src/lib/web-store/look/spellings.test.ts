/*
 * Takes a look through both ways in which it is saved and checks that it reads the same
 * afterwards. One way merges a palette into the stored record; the other flattens the record into
 * form fields and nests them again. Both end in withBothSpellings, and the results are read back
 * through lookOf and paletteToVars, as the store's page would show them.
 */
import {expect, test} from 'vitest'
import type {Wire} from '@/lib/api/mirvak/wire'
import {flattenGlobalSettings, toNestedGlobalSettings} from '../settings/flat'
import {mergeLook} from './merge'
import {chosenOfForm, chosenOfLook, lookOf, withBothSpellings} from './spellings'
import {type Palette, paletteToVars} from './vars'

/** What each editor sends. */
const byLook = (stored: Wire, look: Palette) =>
  withBothSpellings(mergeLook(stored, look), chosenOfLook(look))
const byForm = (stored: Wire, changes = {}) => {
  // The changes are spread last, so even a key given as undefined hides the value read from the
  // record.
  const flat = {...flattenGlobalSettings(stored), ...changes}
  // The record is needed twice: the nesting keeps what the form has no field for, and chosenOfForm
  // falls back on it for emptied fields.
  return withBothSpellings(toNestedGlobalSettings(flat, stored), chosenOfForm(flat, stored))
}

const RED: Palette = {
  accentColor: '#FE2C55',
  backgroundColor: '#FFFFFF',
  textColor: '#111111',
  colors: {surface: '#F4F4F4', textMuted: '#666666'},
  typography: {bodyFont: 'Inter', headingFont: 'Playfair'},
  layout: {borderRadius: 12},
}
const pageOf = (settings: Wire) => paletteToVars(lookOf(settings))

test('the colour of a look stands wherever an editor reads it first', () => {
  const sent = byLook({colors: {accent: '#111111'}}, RED)
  expect(sent).toMatchObject({
    accentColor: '#FE2C55',
    colors: {accent: '#FE2C55', primary: '#FE2C55'},
  })
  // The palette has a surface but no colors.background. The form's reading tries colors.background
  // before colors.surface, so without the spelling written there the page would turn #F4F4F4
  // instead of #FFFFFF.
  expect(pageOf(sent)).toMatchObject(paletteToVars(RED))
})

test('a form that is saved as it was opened changes nothing of the look', () => {
  const stored = byLook({header: {logoText: 'Bowls'}, own: {kept: true}}, RED)
  const sent = byForm(stored)
  expect(pageOf(sent)).toEqual(pageOf(stored))
  // A match and not equality, since the first save adds what the form always writes, such as
  // preset: null and header.sticky: true. The second save, below, has nothing more to add.
  expect(sent).toMatchObject(stored)
  expect(byForm(sent)).toEqual(sent)
})

test('an old record with two accents looks the same everywhere, and a look ends it', () => {
  const stored = {accentColor: '#FE2C55', colors: {accent: '#111111', surface: '#EEEEEE'}}
  // The group is read before the top level, so #111111 wins over #FE2C55 until a look overwrites
  // both.
  expect(lookOf(stored).accentColor).toBe('#111111')
  expect(flattenGlobalSettings(stored).accentColor).toBe('#111111')
  const sent = byLook(stored, RED)
  expect([lookOf(sent).accentColor, pageOf(sent)['--store-primary']]).toEqual([
    '#FE2C55',
    '#FE2C55',
  ])
})

test('an emptied colour, font or radius keeps the stored one, wherever that stood', () => {
  const stored = {
    accentColor: '#FE2C55',
    typography: {bodyFont: 'Inter'},
    layout: {borderRadius: 6},
  }
  // The nesting drops the empty accent and also deletes the top-level accentColor, so only the
  // fallback in chosenOfForm brings #FE2C55 back, now in both places.
  const sent = byForm(stored, {accentColor: '', fontFamily: '', cardRadius: undefined})
  expect(sent).toMatchObject({
    accentColor: '#FE2C55',
    colors: {accent: '#FE2C55'},
    typography: {bodyFont: 'Inter', body_font: 'Inter'},
    layout: {borderRadius: 6, border_radius: 6},
  })
})

test('a radius of 0 is one, and what nobody chose stays as it is', () => {
  const stored = {
    colors: {surface: '#EEEEEE'},
    header: {sticky: false},
    later: [1],
    layout: {borderRadius: 12, border_radius: 18, rtl: true},
  }
  // Only undefined counts as not chosen, so 0 replaces both 12 and 18. Equality also proves that
  // no other name was added and that rtl survived the copy of its group.
  expect(withBothSpellings(stored, {radius: 0})).toEqual({
    ...stored,
    layout: {borderRadius: 0, border_radius: 0, rtl: true},
  })
})
