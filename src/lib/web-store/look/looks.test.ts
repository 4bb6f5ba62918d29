/*
 * Holds every entry of `STORE_LOOKS` to two rules: its texts contrast enough with its background,
 * and a theme wearing it is recognised until restyled.
 */
import {expect, test} from 'vitest'
import {contrast} from '@/components/theme/testing'
import {lookInUse, STORE_LOOKS} from './looks'
import {mergeLook} from './merge'
import {chosenOfLook, withBothSpellings} from './spellings'

test('every text of every look can be read on its ground', () => {
  const faint = STORE_LOOKS.flatMap(
    ({key, palette: {backgroundColor, textColor, accentColor, colors}}) =>
      [textColor, accentColor, colors?.textMuted]
        .filter(ink => contrast(String(ink), String(backgroundColor)) < 4.5)
        .map(ink => `${key}: ${ink}`),
  )
  expect(faint).toEqual([])
})

test('a theme wears a look until one of its colours is another, whatever wrote the record', () => {
  // Older colours under other names, which wearing a look must override for `lookInUse` to find
  // it.
  const old = {accentColor: '#123456', colors: {accent: '#654321', background: '#FEFEFE'}}
  for (const {key, palette} of STORE_LOOKS) {
    const worn = withBothSpellings(mergeLook(old, palette), chosenOfLook(palette))
    expect(lookInUse(worn)?.key).toBe(key)
    const restyled = withBothSpellings(worn, {accent: '#FE2C55', primary: '#FE2C55'})
    expect(lookInUse(restyled)).toBeUndefined()
  }
  expect(lookInUse(old)).toBeUndefined()
})
