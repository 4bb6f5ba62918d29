/*
 * Checks that an exact, own name finds its colour, while other case, inherited, empty and missing
 * names give grey.
 */
import {expect, test} from 'vitest'
import {themes} from '@/components/theme/themes'
import {zoneColor} from './zoneColor'

const grey = themes.dim.palette.contrast_400

test.each([
  ['teal', '#0E8C8C'],
  ['TEAL', grey],
  ['constructor', grey],
  ['', grey],
  [undefined, grey],
])('%s is drawn in %s', (name, color) => {
  expect(zoneColor(name, themes.dim)).toBe(color)
})
