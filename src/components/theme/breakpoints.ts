import {useSyncExternalStore} from 'react'
import {Dimensions} from 'react-native'
import {createStore} from '@/base/store'
import {tokens} from './tokens'

type Breakpoint = 'gtPhone' | 'gtMobile' | 'gtTablet'

export function breakpointsOf(width: number) {
  const gtPhone = width >= 500
  const gtMobile = width >= 800
  const gtTablet = width >= 1300
  const activeBreakpoint: Breakpoint | undefined = gtTablet
    ? 'gtTablet'
    : gtMobile
      ? 'gtMobile'
      : gtPhone
        ? 'gtPhone'
        : undefined
  return {activeBreakpoint, gtPhone, gtMobile, gtTablet}
}

export function layoutBreakpointsOf(width: number, railInUse: boolean) {
  return {
    rightNavVisible: width >= 1100,
    centerColumnOffset: width >= 1100 && width <= 1300,
    leftNavMinimal: width <= 1300 || railInUse,
  }
}

/** The shell sets this while the messages or the studio area is open, or the settings rail. */
export const railInUse = createStore(false)

/** Every width at which a flag changes. A view draws again only when the window crosses one. */
const bounds = [500, 800, 1100, 1300, 1301]

const subscribe = (listener: () => void) => {
  const subscription = Dimensions.addEventListener('change', listener)
  return () => subscription.remove()
}

const reached = () => {
  const {width} = Dimensions.get('window')
  return bounds.findLast(bound => width >= bound) ?? 0
}

const useReachedWidth = () => useSyncExternalStore(subscribe, reached, reached)

export const useBreakpoints = () => breakpointsOf(useReachedWidth())

export const useLayoutBreakpoints = () =>
  layoutBreakpointsOf(useReachedWidth(), railInUse.useValue())

type Gutter = 0 | 'compact' | 'base' | 'wide'
type GutterSpec = [Gutter] | [Gutter, Gutter] | [Gutter, Gutter, Gutter, Gutter]

const {space} = tokens
const narrow = {compact: space.sm, base: space.lg, wide: space.xl}
const roomy = {compact: space.md, base: space.xl, wide: space._3xl}

export function guttersOf(spec: GutterSpec, breakpoint?: Breakpoint) {
  const steps = breakpoint === 'gtMobile' || breakpoint === 'gtTablet' ? roomy : narrow
  const [top, right = top, bottom = top, left = right] = spec
  const value = (gutter: Gutter) => (gutter === 0 ? 0 : steps[gutter])
  return {
    paddingTop: value(top),
    paddingRight: value(right),
    paddingBottom: value(bottom),
    paddingLeft: value(left),
  }
}

/** Inner spacing for the sides in the order top, right, bottom, left; one or two entries as in CSS. */
export const useGutters = (spec: GutterSpec) => guttersOf(spec, useBreakpoints().activeBreakpoint)
