/*
 * Checks which tint, rim and kind of glass the surfaces choose, and that a button in a pair can be
 * pressed. Components are rendered under the light theme and examined through their computed
 * styles or child elements, while the pure functions are called directly.
 */
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {afterEach, expect, test, vi} from 'vitest'
import {ThemeProvider} from '@/components/theme'
import {GlassPair} from './buttons'
import {nativeGlass} from './native'
import {GlassCard, GlassEdge, IslandGlass, usesDuskGlass} from './surfaces'
import {edgeLook, OVER_VIDEO_TINT, TINT} from './tokens'

// The store is shared by the whole module, so a switch left off by one test would reach the next.
afterEach(() => {
  cleanup()
  nativeGlass.set({on: true})
})

const show = (view: ReactNode) =>
  render(<ThemeProvider theme="light">{view}</ThemeProvider>).container
/**
 * Collects the backgrounds that equal one of the two tints, in document order. Spaces are removed
 * first, because computed colours may be spaced differently from the tokens. An empty list
 * therefore rules out these two tints, not every colour.
 */
const fills = (container: HTMLElement) =>
  [...container.querySelectorAll('*')]
    .map(element => getComputedStyle(element).backgroundColor.replaceAll(' ', ''))
    .filter(color => [TINT.light, OVER_VIDEO_TINT].includes(color))

test('over a video an island is clear and a card is dark', () => {
  expect(fills(show(<IslandGlass height={40} />))).toEqual([TINT.light])
  expect(fills(show(<IslandGlass height={40} overVideo />))).toEqual([])
  expect(fills(show(<GlassCard radius={18} overVideo />))).toEqual([OVER_VIDEO_TINT])
})

// The last case still passes views but switches them off, which shows that having views is not
// enough to drop the rim.
test('where the platform has its own glass, a rim is drawn only when it is asked for', () => {
  nativeGlass.set({on: true, views: {GlassView: View}})
  expect(show(<GlassEdge radius={9} />).childElementCount).toBe(0)
  expect(show(<GlassEdge radius={9} solid />).childElementCount).toBeGreaterThan(0)
  nativeGlass.set({on: false, views: {GlassView: View}})
  expect(show(<GlassEdge radius={9} />).childElementCount).toBeGreaterThan(0)
})

// The two exact comparisons also fail if an outline with a value appears.
test('only a soft rim on a light surface has an outline', () => {
  expect(edgeLook(true, false).outline).toBeDefined()
  expect(edgeLook(true, true)).toEqual({borderWidth: 1.5, borderColor: 'rgba(255,255,255,0.95)'})
  expect(edgeLook(false, false)).toEqual({borderWidth: 1, borderColor: 'rgba(255,255,255,0.22)'})
})

test('a pair holds two buttons', () => {
  const onPress = vi.fn()
  show(<GlassPair items={[{label: 'Like'}, {label: 'Find', onPress}]} />)
  fireEvent.click(screen.getByRole('button', {name: 'Find'}))
  expect(onPress).toHaveBeenCalledOnce()
})

// The first case meets all three conditions, and each of the others changes just one of them.
test('dusk glass is for dark games without a glass of their own', () => {
  expect(usesDuskGlass({native: false, light: false}, true)).toBe(true)
  expect(usesDuskGlass({native: false, light: false}, false)).toBe(false)
  expect(usesDuskGlass({native: true, light: false}, true)).toBe(false)
  expect(usesDuskGlass({native: false, light: true}, true)).toBe(false)
})
