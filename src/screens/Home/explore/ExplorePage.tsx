/*
 * Lays the story tray and the tab bar over pages that are swiped sideways, and keeps both moving
 * with the page in front. The pages share the scrolls array; from it, the pager's position and
 * away comes tabsTop, which places the bar and the tray. Reactions then pass scroll and position
 * on to the state outside. In the pager, wanted decides which pages are mounted, and settled which
 * one is active and takes the drags made on the header.
 */
import {type ComponentRef, useEffect, useRef, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import Animated, {
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useHeaderDrag} from '@/components/Pager/useHeaderDrag'
import {StoryTray} from '@/components/stories/StoryTray'
import {atoms as a, useTheme} from '@/components/theme'
import {useWheel} from '@/platform/wheel'
import {useExploreTabs} from '@/state/shell/explore/list'
import {exploreContentTop, exploreScrollY, exploreTabsY} from '@/state/shell/explore/scroll'
import {setTabsPassed} from '@/state/shell/explore/tab'
import {STORY_TABS} from '@/state/shell/explore/tabs'
import {useSetMinimalShellMode} from '@/state/shell/minimal-mode'
import {
  STORIES_TRAVEL,
  storiesCollapsed,
  storiesGone,
  tabAway,
} from '@/state/shell/stories-flight/flight'
import {useStageDriver} from '@/state/shell/stories-flight/stage-driver'
import type {RoomPageProps} from '../pages'
import {AskStage} from './ask/AskStage'
import {ExploreResults} from './ExploreResults'
import {ExploreTabBar} from './ExploreTabBar'
import {between, OPENING_H, type PageAt, tabsTopOf} from './opening'
import {type Scroller, TabPage} from './TabPage'
import {useTabPager} from './useTabPager'

/** What follows a value on the UI thread must name it itself, so the scrolls are handed in. */
function pageAt(page: number, scrolls: readonly number[], withStories: readonly boolean[]): PageAt {
  'worklet'
  // A page with no scroll noted yet counts as being at 0, and an index beyond the tabs as a page
  // without stories.
  return {scrollY: scrolls[page] ?? 0, hasStories: withStories[page] ?? false}
}

/** Pages that stay as they were left. */
const KEPT = 5

/** Home's explore room: the stories, the tabs, and a page for each of them. */
export default function ExplorePage({active, headerHeight, onNext}: RoomPageProps) {
  const {atoms} = useTheme()
  const window = useWindowDimensions()
  // The window's width serves until the first layout. A layout that reports 0 is ignored and the
  // last width stays.
  const [width, setWidth] = useState(window.width)
  const tabs = useExploreTabs()
  const count = tabs.length
  useStageDriver()
  const pager = useTabPager({tabs, width, onBeyond: onNext})
  const {pos, settled, wanted} = pager
  const [recent, setRecent] = useState([settled])
  // Set while rendering, so React renders again with the wanted page included before anything is
  // shown; the test on the first entry ends the repetition. The list runs from newest to oldest:
  // with [4, 3, 2, 1, 0], wanting page 5 gives [5, 4, 3, 2, 1], and page 0 is unmounted.
  if (recent[0] !== wanted) {
    setRecent([wanted, ...recent.filter(page => page !== wanted)].slice(0, KEPT))
  }

  // The header may have slid away with the page before.
  const setMinimalShellMode = useSetMinimalShellMode()
  useEffect(() => {
    // A negative index is no page, and leaves the header as it is.
    if (wanted >= 0) setMinimalShellMode(false)
  }, [wanted, setMinimalShellMode])

  const scrolls = useSharedValue<number[]>([])
  const scrollers = useSharedValue<(Scroller | null)[]>([])
  const withStories = tabs.map(tab => STORY_TABS.includes(tab))
  // The polynomial eases tabAway, so the motion starts and ends gently: 0.25 becomes about 0.16,
  // while 0, 0.5 and 1 stay as they are. The greatest of the three values counts and not their
  // sum, so reasons that overlap do not lift the stories twice.
  const away = useDerivedValue(() => {
    const t = tabAway.get()
    return Math.max(t * t * (3 - 2 * t), storiesGone.get(), storiesCollapsed.get())
  })
  // Each page has its own top, and between gets the pager's position with them, so the bar follows
  // a swipe and does not wait for the page to settle.
  const tabsTop = useDerivedValue(() => {
    const [ys, lifted] = [scrolls.get(), away.get()]
    return between(pos.get(), count, page => tabsTopOf(pageAt(page, ys, withStories), lifted))
  })

  // The stories belong to the pages about people: over the others they stay as those left them.
  const storyScroll = useSharedValue(0)
  useAnimatedReaction(
    () => {
      const [ys, left] = [scrolls.get(), storyScroll.get()]
      const scroll = between(pos.get(), count, page => {
        const at = pageAt(page, ys, withStories)
        // A page without stories answers with the scroll that was stored last. After a story page
        // left at 120, it counts as 120 here, whatever its own scroll is.
        return at.hasStories ? at.scrollY : left
      })
      return {scroll, top: tabsTop.get(), stories: withStories[Math.round(pos.get())]}
    },
    ({scroll, top, stories}) => {
      // Stored only while the nearest page has stories. The rounding turns halfway: at position
      // 0.4 page 0 decides, at 0.6 page 1.
      if (stories) storyScroll.set(scroll)
      exploreScrollY.set(scroll)
      // Adding the scroll turns the bar's place on the screen into its place in the content: a top
      // of 40 at a scroll of 100 gives 140.
      exploreTabsY.set(top + scroll)
    },
  )
  useAnimatedReaction(
    () => tabsTop.get() <= -1,
    (passed, before) => {
      // Crosses to the JS thread only when the answer flips, not on each frame. There is no
      // earlier value on the first run, so the starting state is sent as well.
      if (passed !== before) scheduleOnRN(setTabsPassed, passed)
    },
  )
  useEffect(() => exploreContentTop.set(headerHeight), [headerHeight])

  const opening = useRef<ComponentRef<typeof View>>(null)
  const frontScroll = useDerivedValue(() => scrolls.get()[settled] ?? 0)
  // The opening lies over the pages and has no scroll of its own, so a drag on it is handed the
  // scrollers and the settled page. The wheel goes through the same scrollBy.
  const drag = useHeaderDrag(scrollers, settled, frontScroll as SharedValue<number>)
  useWheel(opening, drag.scrollBy)
  // The tray is STORIES_TRAVEL high and stands that much above tabsTop, so its lower edge meets
  // the bar at every position.
  const stories = useAnimatedStyle(() => ({
    opacity: 1 - storiesGone.get(),
    transform: [{translateY: tabsTop.get() - STORIES_TRAVEL}],
  }))
  const bar = useAnimatedStyle(() => ({transform: [{translateY: tabsTop.get()}]}))

  return (
    <View
      testID="explorePage"
      style={[a.flex_1, a.overflow_hidden, atoms.bg]}
      onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width || width)}
    >
      <GestureDetector gesture={drag.pan} touchAction="pan-x">
        <View ref={opening} collapsable={false} style={[styles.opening, {top: headerHeight}]}>
          <Animated.View style={[atoms.bg, styles.stories, stories]}>
            <StoryTray isInFront={active} />
          </Animated.View>
          <Animated.View style={[styles.bar, bar]}>
            <ExploreTabBar tabs={tabs} />
          </Animated.View>
        </View>
      </GestureDetector>
      <GestureDetector gesture={pager.pan} touchAction="pan-y">
        <View style={a.flex_1}>
          {tabs.map(
            (tab, index) =>
              recent.includes(index) && (
                <TabPage
                  key={tab}
                  tab={tab}
                  index={index}
                  isActive={active && index === settled}
                  width={width}
                  headerOffset={headerHeight + OPENING_H}
                  pager={pager}
                  hasStories={withStories[index]!}
                  away={away}
                  scrolls={scrolls}
                  scrollers={scrollers}
                />
              ),
          )}
        </View>
      </GestureDetector>
      <AskStage active={active} top={headerHeight} />
      <ExploreResults active={active} top={headerHeight} />
    </View>
  )
}

/**
 * The opening comes before the pages in the tree, so it needs the zIndex to lie above them. With
 * box-none, touches that miss the tray and the bar go through to the page.
 */
const styles = StyleSheet.create({
  opening: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: OPENING_H,
    zIndex: 1,
    pointerEvents: 'box-none',
  },
  stories: {position: 'absolute', top: 0, left: 0, right: 0, height: STORIES_TRAVEL},
  bar: {position: 'absolute', top: 0, left: 0, right: 0},
})
