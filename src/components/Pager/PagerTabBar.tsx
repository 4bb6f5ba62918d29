/*
 * Draws the header and the row of tabs as one absolutely placed view above the pages, and moves it
 * with the scroll position on the UI thread. Heights travel the other way: the header is measured
 * apart from the tabs, both numbers go to the parent through callbacks, and `furthest` comes back
 * as the limit of the slide. Until `isHeaderReady` is set, the tabs are laid out but can't be seen
 * or pressed, and the header isn't measured.
 */
import {LinearGradient} from 'expo-linear-gradient'
import {type ComponentRef, type ReactNode, useRef} from 'react'
import {type LayoutChangeEvent, StyleSheet, View} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {LandingTarget} from '@/components/island/landing/target'
import {atoms as a, useTheme} from '@/components/theme'
import {useWheel} from '@/platform/wheel'
import {collapsed} from './geometry'
import {SignBar, type Signs} from './SignBar'
import {TabBar, type Props as TabBarProps} from './TabBar'
import type {useHeaderDrag} from './useHeaderDrag'

export type RenderHeader = (props: {setMinimumHeight: (height: number) => void}) => ReactNode

interface Props
  extends Pick<
    TabBarProps,
    'items' | 'icons' | 'testID' | 'onSelect' | 'dragProgress' | 'dragState'
  > {
  /** One for each title, in its place: the titles are then only read out. */
  signs?: Signs
  currentPage: number
  /** How far the header slides up at most. */
  furthest: SharedValue<number>
  isHeaderReady: boolean
  scrollY: SharedValue<number>
  drag: ReturnType<typeof useHeaderDrag>
  renderHeader?: RenderHeader
  setMinimumHeight: (height: number) => void
  onHeaderOnlyLayout: (height: number) => void
  onTabBarLayout: (event: LayoutChangeEvent) => void
  /** The tab that is open already was pressed. */
  onCurrentPageSelected?: (page: number) => void
  /** The header also follows a page that is pulled down past its top. */
  allowHeaderOverScroll?: boolean
  transparentTabBar?: boolean
  /** An island that opens the screen lets its own tabs fly to these. */
  landingKey?: string
}

/** A header may report no height while its first layouts run. */
const MORE_MEASUREMENTS = 12

/** The header and the tabs. They lie over the pages and slide up with the open one. */
export function PagerTabBar({
  currentPage,
  furthest,
  isHeaderReady,
  scrollY,
  drag,
  renderHeader,
  setMinimumHeight,
  onHeaderOnlyLayout,
  onTabBarLayout,
  onCurrentPageSelected,
  allowHeaderOverScroll = false,
  transparentTabBar = false,
  landingKey,
  testID,
  onSelect,
  items,
  icons,
  signs,
  dragProgress,
  dragState,
}: Props) {
  const {atoms} = useTheme()
  const header = useRef<ComponentRef<typeof View>>(null)
  // The gradient below appends `00` to this string as its alpha, so the theme has to give a
  // six-digit hex colour here.
  const {backgroundColor} = atoms.bg
  const whole = useRef<ComponentRef<typeof View>>(null)
  useWheel(whole, drag.scrollBy)

  const bar = {
    items,
    icons,
    dragProgress,
    dragState,
    selectedPage: currentPage,
    transparent: transparentTabBar,
  }

  // Called without presses it gives a bar with no `testID` and with every tab disabled.
  // `LandingTarget` gets such a bar as its `copy`, so the test id and the handlers stay on the
  // real tabs alone.
  const drawBar = (presses?: Pick<TabBarProps, 'testID' | 'onSelect' | 'onPressSelected'>) =>
    signs ? <SignBar {...bar} {...presses} signs={signs} /> : <TabBar {...bar} {...presses} />
  const tabs = drawBar({
    testID,
    onSelect,
    onPressSelected: () => onCurrentPageSelected?.(currentPage),
  })

  // A height of zero is not reported but measured again on the next frame, up to 12 more times,
  // and then given up until another layout calls this. `PagerWithHeader` treats zero as not
  // measured, so its pages wait for a real height.
  const measure = (left = MORE_MEASUREMENTS) =>
    header.current?.measure((_x, _y, _width, height) => {
      if (height > 0) onHeaderOnlyLayout(height)
      else if (left > 0) requestAnimationFrame(() => measure(left - 1))
    })

  // With `furthest` at 160, a scroll of 300 gives a `translateY` of -160, which leaves the tabs in
  // sight. A scroll of -30 gives 0, or 30 downwards when over-scroll is allowed.
  const slide = useAnimatedStyle(() => {
    const up = collapsed(scrollY.get(), furthest.get(), allowHeaderOverScroll)
    return {transform: [{translateY: -up}]}
  })

  return (
    <Animated.View
      ref={whole}
      testID="pagerHead"
      pointerEvents="box-none"
      style={[styles.over, !transparentTabBar && atoms.bg, slide]}
    >
      <GestureDetector gesture={drag.pan} touchAction="pan-x">
        <View
          ref={header}
          collapsable={false}
          style={transparentTabBar && atoms.bg}
          onLayout={() => isHeaderReady && measure()}
        >
          {renderHeader?.({setMinimumHeight})}
          {isHeaderReady && <View onLayout={() => measure()} />}
        </View>
      </GestureDetector>
      <View
        onLayout={onTabBarLayout}
        pointerEvents={isHeaderReady ? 'box-none' : 'none'}
        style={!isHeaderReady && styles.hidden}
      >
        {transparentTabBar && (
          <LinearGradient
            colors={[backgroundColor, backgroundColor, `${backgroundColor}00`]}
            locations={[0, 0.35, 1]}
            style={[StyleSheet.absoluteFill, a.pointer_events_none]}
          />
        )}
        {landingKey ? (
          <LandingTarget landingKey={landingKey} part="tabs" copy={drawBar()}>
            {tabs}
          </LandingTarget>
        ) : (
          tabs
        )}
      </View>
    </Animated.View>
  )
}

/**
 * Hiding is done by opacity, because the tabs must still be laid out for `onTabBarLayout` to
 * report their height.
 */
const styles = StyleSheet.create({
  over: {position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1},
  hidden: {opacity: 0},
})
