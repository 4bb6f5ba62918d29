import {expect, test} from 'vitest'
import {withBothSpellings} from '@/lib/web-store/look/spellings'
import {chosenOfStyle, styleOf, varsOfStyle} from './choices'

const INTER = "'Inter', system-ui, sans-serif"
const PLAYFAIR = "'Playfair Display', Georgia, serif"

test.each([
  [{typography: {bodyFont: INTER, headingFont: PLAYFAIR}}, {pair: 'editorial'}],
  [{typography: {body_font: INTER, heading_font: 'Comic'}}, {pair: 'clean'}],
  [{typography: {body_font: 'Comic'}}, {pair: 'clean'}],
  [{layout: {border_radius: 10}}, {radius: 12}],
  [{layout: {borderRadius: '100'}}, {radius: 24}],
  [{accentColor: '#FE2C55', colors: {accent: '#111111'}}, {accent: '#111111'}],
  [undefined, {accent: '', pair: 'clean', radius: 12}],
])('the panel of a theme with %o begins at %o', (settings, style) => {
  expect(styleOf(settings)).toMatchObject(style)
})

test('a choice is shown by the variables of accent, letters and corners alone', () => {
  expect(varsOfStyle({accent: '#FE2C55', pair: 'editorial', radius: 0})).toEqual({
    '--store-primary': '#FE2C55',
    '--store-font': INTER,
    '--store-font-heading': PLAYFAIR,
    '--store-radius-sm': '0px',
    '--store-radius': '0px',
    '--store-radius-lg': '4px',
    '--store-radius-xl': '8px',
  })
  expect(varsOfStyle({accent: '', pair: 'gone', radius: 6})).toMatchObject({
    '--store-font': INTER,
    '--store-font-heading': INTER,
  })
})

test('what is saved reads the same whatever names the record has, and leaves the rest', () => {
  const stored = {
    colors: {accent: '#111111', surface: '#EEEEEE'},
    layout: {border_radius: 12, rtl: true},
    header: {sticky: false},
    future: 1,
  }
  const style = {accent: '#FE2C55', pair: 'editorial', radius: 0}
  const saved = withBothSpellings(stored, chosenOfStyle(style))
  expect(styleOf(saved)).toEqual(style)
  expect(saved).toMatchObject({
    accentColor: '#FE2C55',
    header: {sticky: false},
    future: 1,
    colors: {accent: '#FE2C55', primary: '#FE2C55', surface: '#EEEEEE'},
    layout: {borderRadius: 0, border_radius: 0, rtl: true},
  })
})
