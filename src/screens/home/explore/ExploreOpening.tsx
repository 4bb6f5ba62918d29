/*
 * Draws the layer above the tabs' pages as a pile of views, all laid out at the top and then moved
 * by transforms. Two shared values place them, the top of the tabs and the height of the sentence,
 * so a scroll moves them on the UI thread without a render. In the other direction, sentences
 * report their heights through onHead, and the height of the one that shows comes back as a prop
 * to size the frame.
 */
import {type ComponentRef, type ReactNode, type Ref, useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {StoryTray} from '@/components/stories/StoryTray'
import {useTheme} from '@/components/theme'
import type {ExploreTab} from '@/state/home/explore/tabs'
import {isExploreCovered, isStageTaken, useStage} from '@/state/shell/spine/stage'
import {STORIES_TRAVEL, storiesGone} from '@/state/stories/stories-flight/flight'
import {ExploreTabBar} from './ExploreTabBar'
import {leastHead} from './heads/geometry'
import {LeavingSentence} from './heads/LeavingSentence'
import {TabHead} from './heads/TabHead'
import {OPENING_H} from './opening'

/** Taller than any sentence: the ground on which it stands. */
const GROUND_H = 900

interface Props {
  ref?: Ref<ComponentRef<typeof View>>
  isActive: boolean
  top: number
  tabs: readonly ExploreTab[]
  /** The pages that are there. Their sentences are, too. */
  mounted: readonly number[]
  /** The page whose sentence shows. */
  aimed: number
  /** Where the row of tabs stands, and how high the sentence above it is. */
  tabsTop: SharedValue<number>
  headH: SharedValue<number>
  onHead: (tab: ExploreTab, height: number) => void
  /** Of the sentence that shows: a finger finds nothing outside of its frame. */
  height: number
}

/** What stands over the tabs' pages: the stories, the sentence of the tab in front, and the tabs. */
export function ExploreOpening({
  ref,
  isActive,
  top,
  tabs,
  mounted,
  aimed,
  height,
  ...shared
}: Props) {
  const {tabsTop, headH, onHead} = shared
  const {atoms} = useTheme()
  const isTaken = useStage(isStageTaken)
  // Covered takes the opening away from screen readers; what fades the sentences is isTaken.
  const isCovered = useStage(isExploreCovered)
  const shown = useSharedValue(1)
  // Touches the sentences alone: ground, stories and tabs don't read this value.
  useEffect(() => shown.set(withTiming(isTaken ? 0 : 1, {duration: 200})), [shown, isTaken])
  // Its foot is pinned to the top of the tabs: with tabsTop at 200 it moves to -700 and, being 900
  // high, ends at 200. It is drawn first, so that stories and sentences lie upon it.
  const ground = useAnimatedStyle(() => ({transform: [{translateY: tabsTop.get() - GROUND_H}]}))
  const stories = useAnimatedStyle(() => ({
    opacity: 1 - storiesGone.get(),
    transform: [{translateY: tabsTop.get() - headH.get() - STORIES_TRAVEL}],
  }))
  // Stacked upwards from the tabs: with tabsTop at 300 and a sentence of 120, the sentence starts
  // at 180, which is where the stories above it end.
  const heads = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{translateY: tabsTop.get() - headH.get()}],
  }))
  const bar = useAnimatedStyle(() => ({transform: [{translateY: tabsTop.get()}]}))
  return (
    <View
      ref={ref}
      collapsable={false}
      aria-hidden={isCovered}
      style={[styles.opening, {top, height: OPENING_H + height}]}
    >
      <Animated.View style={[atoms.bg, styles.ground, ground]} />
      <Animated.View style={[styles.stories, stories]}>
        <StoryTray isInFront={isActive} />
      </Animated.View>
      <Animated.View
        pointerEvents="box-none"
        testID="exploreHead"
        style={[styles.heads, {height}, heads]}
      >
        {mounted.map(page => (
          <Head key={tabs[page]} tab={tabs[page]!} isShown={page === aimed} onHead={onHead}>
            <TabHead tab={tabs[page]!} />
          </Head>
        ))}
      </Animated.View>
      <Animated.View style={[styles.row, bar]}>
        <ExploreTabBar />
      </Animated.View>
    </View>
  )
}

interface HeadProps {
  tab: ExploreTab
  isShown: boolean
  onHead: Props['onHead']
  children: ReactNode
}

/**
 * Hands the height on under the tab's own key. The least height is also what the page reckons with
 * until a sentence has reported one, so both sides start from the same figure.
 */
const Head = ({tab, isShown, onHead, children}: HeadProps) => (
  <LeavingSentence
    isShown={isShown}
    minHeight={leastHead(tab)}
    onHeight={height => onHead(tab, height)}
  >
    {children}
  </LeavingSentence>
)

/**
 * The frame lets touches that miss its children through to the pages below. The ground takes none
 * at all: at its height it would otherwise catch them wherever it reaches.
 */
const styles = StyleSheet.create({
  opening: {
    position: 'absolute',
    left: 0,
    right: 0,
    zIndex: 1,
    pointerEvents: 'box-none',
  },
  ground: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: GROUND_H,
    pointerEvents: 'none',
  },
  stories: {position: 'absolute', top: 0, left: 0, right: 0, height: STORIES_TRAVEL},
  heads: {position: 'absolute', top: 0, left: 0, right: 0},
  row: {position: 'absolute', top: 0, left: 0, right: 0},
})
