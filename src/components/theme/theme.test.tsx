/*
 * Pins down the rules of the theme folder: which theme wins, how colours are written, where
 * breakpoints and gutters fall, and what style a text ends up with. Most tests call plain
 * functions with fixed input and compare exact values, so a changed token or ratio shows up here.
 * Only the provider test renders anything, because nesting can be seen only through React's
 * context. The environment answers as Android, and the expectations for fonts and platform choices
 * depend on that.
 */
import {render} from '@testing-library/react'
import {expect, test} from 'vitest'
import {
  android,
  atoms,
  flatten,
  getBackgroundColor,
  light,
  platform,
  rgbOf,
  statusInk,
  statusTint,
  ThemeProvider,
  themes,
  tokens,
  transparentifyColor,
  useIsDark,
  useTheme,
  washOf,
  web,
} from '.'
import {breakpointsOf, guttersOf, layoutBreakpointsOf} from './breakpoints'
import {themeNameOf} from './context'
import {applyFonts, computeFontScaleMultiplier, type FlatTextStyle, resolveTextStyle} from './fonts'

// Each row reads: mode, preferred dark theme, the phone's scheme, expected name. An explicit mode
// ignores the phone, a missing preference means 'dark', and a phone that reports null counts as
// dark.
test.each([
  ['light', 'dim', 'dark', 'light'],
  ['dark', 'dim', 'light', 'dim'],
  ['dark', undefined, 'light', 'dark'],
  ['system', 'dim', 'light', 'light'],
  ['system', 'dim', 'dark', 'dim'],
  ['system', undefined, 'dark', 'dark'],
  ['system', 'dim', null, 'dim'],
] as const)('mode %s with %s on a %s phone gives %s', (colorMode, darkTheme, system, name) => {
  expect(themeNameOf({colorMode, darkTheme}, system, false)).toBe(name)
  // With the third argument true, every row gives 'dark', even the one whose mode is 'light'.
  expect(themeNameOf({colorMode, darkTheme}, system, true)).toBe('dark')
})

/**
 * The space at the end keeps the output of two readers apart in `textContent`.
 */
const Reader = () => `${useTheme().name} ${useIsDark()} `

test('a provider forces its theme on what is below it alone', () => {
  const {container} = render(
    <ThemeProvider theme="light">
      <Reader />
      <ThemeProvider theme="dim">
        <Reader />
      </ThemeProvider>
    </ThemeProvider>,
  )
  expect(container.textContent).toBe('light false dim true ')
  // Both dark themes share one ground behind the app, although the surfaces of 'dim' have a colour
  // of their own.
  expect(getBackgroundColor('dim')).toBe(getBackgroundColor('dark'))
})

test('status colours are kept in their light form and drawn in that of the theme', () => {
  expect(statusInk(themes.dark, '#b45309')).toBe('#D97706')
  expect(statusInk(themes.light, '#b45309')).toBe('#B45309')
  // A colour that has no counterpart for the dark theme comes back unchanged.
  expect(statusInk(themes.dark, '#123456')).toBe('#123456')
  // The last two digits are the opacity: 0C is 12 of 255, just under 5%.
  expect(statusTint(light, 'info')).toBe('#2563EB0C')
})

test('colours are written as the platform reads them', () => {
  expect(washOf('#0285FE', 0.1)).toBe('rgba(2,133,254,0.10)')
  expect(rgbOf('#0285FE')).toBe('rgb(2,133,254)')
  for (const white of [
    '#fff',
    '#FFFFFF',
    '#FFFFFFCC',
    'rgb(255, 255, 255)',
    'rgba(255,255,255,1)',
  ]) {
    // The opacity given replaces the one the colour had: 'CC' is 0.8, yet the result is 0.5 and
    // not the product 0.4.
    expect(transparentifyColor(white, 0.5)).toBe('rgba(255,255,255,0.5)')
  }
  expect(transparentifyColor('hsl(211, 99%, 53%)', 0.2)).toBe('hsla(211,99%,53%,0.2)')
})

test('breakpoints hold from their bound on', () => {
  // The bound itself belongs to the wider class: 499 has no breakpoint, 500 already has 'gtPhone'.
  expect([499, 500, 800, 1300].map(width => breakpointsOf(width).activeBreakpoint)).toEqual([
    undefined,
    'gtPhone',
    'gtMobile',
    'gtTablet',
  ])
  expect(layoutBreakpointsOf(1300, false)).toMatchObject({
    centerColumnOffset: true,
    leftNavMinimal: true,
  })
  expect(layoutBreakpointsOf(1301, false).leftNavMinimal).toBe(false)
  // The second argument keeps the left navigation minimal at a width where it would otherwise be
  // full.
  expect(layoutBreakpointsOf(1301, true).leftNavMinimal).toBe(true)
})

test('gutters take their sides in the order of a margin', () => {
  const {lg, _3xl} = tokens.space
  const sides = (top: number, right: number, bottom: number, left: number) => ({
    paddingTop: top,
    paddingRight: right,
    paddingBottom: bottom,
    paddingLeft: left,
  })
  // One value serves all four sides, two are vertical then horizontal, four run clockwise from the
  // top. Without a breakpoint 'base' is `lg`, 16 points.
  expect(guttersOf(['base'])).toEqual(sides(lg, lg, lg, lg))
  expect(guttersOf([0, 'wide'], 'gtMobile')).toEqual(sides(0, _3xl, 0, _3xl))
  expect(guttersOf([0, 'base', 'base', 0])).toEqual(sides(0, lg, lg, 0))
})

test('this is a phone wherever it runs', () => {
  expect(platform({native: 1, web: 2})).toBe(1)
  expect(platform({web: 2, default: 3})).toBe(3)
  // The key counts by being present, not by its value: `android: undefined` is a deliberate
  // nothing and does not fall through to `default`.
  expect(platform({android: undefined, default: 3})).toBe(undefined)
  expect(flatten([atoms.text_sm, web(atoms.text_lg), android(atoms.text_md)])).toEqual(
    atoms.text_md,
  )
})

// The rows cover the odd cases: the regular slant is 'Inter-Italic' without "Regular", 300 has no
// face and falls back to the regular one, and 900 shares the bold.
test.each([
  [{fontWeight: '700', fontStyle: 'italic'}, 'Inter-BoldItalic'],
  [{fontStyle: 'italic'}, 'Inter-Italic'],
  [{fontWeight: '300'}, 'Inter-Regular'],
  [{fontWeight: '900'}, 'Inter-Bold'],
  [{}, 'Inter-Regular'],
] as [FlatTextStyle, string][])('%j is drawn by %s', (style, fontFamily) => {
  // `applyFonts` changes its argument, so the row of the table is copied first.
  const own = {...style}
  applyFonts(own, 'theme')
  expect(own).toEqual({fontFamily, fontVariant: ['no-contextual']})
})

test('a style keeps its figures, and the phone’s own font its name', () => {
  const style: FlatTextStyle = {fontVariant: ['tabular-nums']}
  applyFonts(style, 'theme')
  expect(style.fontVariant).toEqual(['tabular-nums', 'no-contextual'])
  const system: FlatTextStyle = {fontWeight: '600'}
  applyFonts(system, 'system')
  expect(system).toEqual({fontWeight: '600', letterSpacing: 0.25})
})

test('what holds nothing is left out of a text’s style: the phone would read it', () => {
  const fonts = {scale: '0', scaleMultiplier: 1, family: 'system'} as const
  const style = resolveTextStyle({fontSize: 16, fontVariant: undefined}, fonts)
  // The keys are compared because `toEqual` treats a property holding undefined as absent and
  // would miss the difference.
  expect(Object.keys(style)).toEqual(['fontSize', 'letterSpacing'])
})

test('text grows with the chosen step, and Arabic stands taller without tracking', () => {
  const at = (scale: '-1' | '0' | '2') => ({
    scale,
    scaleMultiplier: computeFontScaleMultiplier(scale),
    family: 'theme',
  })
  const style = {fontSize: 16, lineHeight: 1.5, letterSpacing: -0.2}
  // 16 × 1.0625 is 17, and the factor applies to the grown size: 1.5 × 17 = 25.5, rounded to 26.
  expect(resolveTextStyle(style, at('2'))).toMatchObject({fontSize: 17, lineHeight: 26})
  expect(resolveTextStyle(style, at('-1'))).toMatchObject({fontSize: 15, letterSpacing: -0.2})
  const arabic = resolveTextStyle(style, at('0'), true)
  // 1.5 × 16 = 24, a tenth taller is 26.4, rounded to 26.
  expect(arabic).toMatchObject({fontFamily: 'Vazirmatn-Regular', lineHeight: 26})
  expect(arabic).not.toHaveProperty('letterSpacing')
})
