/*
 * Checks how the look form turns edits into the settings to send: edits go over what is stored,
 * both spellings stay equal, and what has been saved drops out of the edits. The tests call the
 * form's functions directly, with `STORED` as the stored record, and render nothing.
 */
import {expect, test} from 'vitest'
import {STORE_LOOKS} from '@/lib/web-store/look/looks'
import {lookOf} from '@/lib/web-store/look/spellings'
import {
  afterSave,
  cleanColor,
  editsOfLook,
  halfTyped,
  isChanged,
  shownOf,
  toSettings,
} from './look-form'

/**
 * Corner and logo stand here in both spellings. `menu` is a key that no edit below touches, so a
 * test can see it survive.
 */
const STORED = {
  accentColor: '#FE2C55',
  colors: {accent: '#FE2C55', surface: '#EEEEEE'},
  layout: {border_radius: 6, borderRadius: 6},
  header: {logo_text: 'Bowls', logoText: 'Bowls', menu: 'wide'},
}

test('only what was changed here is written over what another editor left', () => {
  const edits = {logoText: 'Bowls & more'}
  const elsewhere = {...STORED, accentColor: '#013D75', colors: {accent: '#013D75'}}
  const sent = toSettings(elsewhere, edits)
  expect(lookOf(sent)).toMatchObject({accentColor: '#013D75', logoText: 'Bowls & more'})
  expect(sent.header).toMatchObject({menu: 'wide', logoText: 'Bowls & more'})
})

test('a form that was saved shows the same, and has nothing more to save', () => {
  const edits = {accentColor: '#26d926', cardRadius: 0, _socialOpen: true}
  expect(isChanged(STORED, edits)).toBe(true)
  const stored = toSettings(STORED, edits)
  expect(isChanged(stored, edits)).toBe(false)
  // With no edits laid over it, these values can only come from the stored record.
  expect(shownOf(stored, {})).toMatchObject({accentColor: '#26d926', cardRadius: 0})
  expect(stored.layout).toMatchObject({border_radius: 0, borderRadius: 0})
  // Accent and corner equal what was sent and drop out. The text colour was not sent and stays,
  // and so does `_socialOpen`, though it was sent.
  expect(afterSave({...edits, textColor: '#000000'}, edits)).toEqual({
    textColor: '#000000',
    _socialOpen: true,
  })
})

test('opening a part of the form, or emptying an empty field, changes nothing', () => {
  expect(isChanged(STORED, {_socialOpen: true, textColor: '', instagram: ''})).toBe(false)
})

test.each([
  ['0285fe', '#0285fe', false],
  ['#FFF', '#FFF', false],
  ['# 02 85', '#0285', true],
  ['red!', '#ed', true],
  ['', '', false],
])('the colour %j is kept as %j', (typed, kept, isHalf) => {
  expect(cleanColor(typed)).toBe(kept)
  // Three or six digits make a whole colour: '#0285' has four and '#ed' has two, so both are half
  // typed.
  expect(halfTyped({textColor: kept})).toBe(isHalf ? 'textColor' : undefined)
})

test('a ready-made look is worn as the shop window puts it on, and a colour of one’s own over it', () => {
  for (const look of STORE_LOOKS) {
    const edits = editsOfLook(look)
    const {preset, ...worn} = lookOf(toSettings(STORED, edits))
    expect(preset).toBe(look.key)
    expect(worn).toMatchObject(look.palette)
    const own = lookOf(toSettings(STORED, {...edits, accentColor: '#26D926'}))
    expect(own).toMatchObject({...look.palette, accentColor: '#26D926'})
  }
})
