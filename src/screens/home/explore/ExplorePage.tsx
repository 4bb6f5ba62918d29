/*
 * Lays out the explore room and owns the values its parts share: the pager's position, and the
 * scroll and scroller of each page, in lists by page index. Pages write to those lists as they
 * scroll. From them, the sentences' heights and the position, the UI thread works out where the
 * tabs stand, and that moves the opening. React state holds the width and the heights, so that
 * scrolling itself needs no render.
 */
import {type ComponentRef, Suspense, useEffect, useRef, useState} from 'react'
import {useWindowDimensions, View} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import {
  type SharedValue,
  scrollTo,
  useAnimatedReaction,
  useDerivedValue,
  useSharedValue,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {idle} from '@/base/idle'
import {late} from '@/components/late'
import {useHeaderDrag} from '@/components/Pager/useHeaderDrag'
import {atoms as a, useTheme} from '@/components/theme'
import {CLIPPED} from '@/platform/clipped'
import {useDragsAlong} from '@/platform/scroll-touches'
import {useWheel} from '@/platform/wheel'
import {businessHeadAway} from '@/screens/business/explore/useHeadAway'
import {useBusiness} from '@/state/business/business'
import {partAt, stepSection, useShownSections} from '@/state/business/shown-sections'
import {useIsTabStepOpen} from '@/state/home/explore/action'
import {useExploreTabs} from '@/state/home/explore/list'
import {exploreContentTop, exploreScrollY, exploreTabsY} from '@/state/home/explore/scroll'
import {leaveBusinessTab, setTabsPassed, useExploreTab} from '@/state/home/explore/tab'
import {BUSINESS, type ExploreTab, STORY_TABS} from '@/state/home/explore/tabs'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useSetMinimalShellMode} from '@/state/shell/minimal-mode'
import {isExploreCovered, useStage} from '@/state/shell/spine/stage'
import {storiesCollapsed, storiesGone, tabAway} from '@/state/stories/stories-flight/flight'
import {useStageDriver} from '@/state/stories/stories-flight/stage-driver'
import type {RoomPageProps} from '../pages'
import {ExploreAsk} from './ask/ExploreAsk'
import {CalledBackBar} from './CalledBackBar'
import {ExploreOpening} from './ExploreOpening'
import {leastHead} from './heads/geometry'
import {useMountedTabs} from './mounted-tabs'
import {arrivalOf, between, nearTop, type PageAt, tabsTopOf} from './opening'
import type {Scroller} from './PageSlot'
import type {Steps} from './pager/useParts'
import {TabPages} from './TabPages'
import {useTabPager} from './useTabPager'

/**
 * Stands in a Suspense of its own without a fallback: the rest of the page doesn't wait for this
 * code.
 */
const TabStepLayer = late(() => import('./sentence/TabStepLayer'), 'TabStepLayer')

/**
 * Three lists side by side, each by page index.
 */
interface Measures {
  scrolls: readonly number[]
  heads: readonly number[]
  stories: readonly boolean[]
}

/** What follows a value on the UI thread must name it itself, so the measures are handed in. */
function pageAt(page: number, {scrolls, heads, stories}: Measures): PageAt {
  'worklet'
  // A page that has no entry yet counts as unscrolled, without a sentence and without stories.
  return {
    scrollY: scrolls[page] ?? 0,
    head: heads[page] ?? 0,
    hasStories: stories[page] ?? false,
  }
}

/** The parts of the business, while a swipe goes through them. */
function useSteps(onBeyond?: () => void): Steps | null {
  const tab = useExploreTab()
  const {section} = useBusiness()
  const known = useShownSections()
  // Null means that there are no parts to go through: another tab is in front, or the sections are
  // not known yet.
  if (tab !== BUSINESS || !known) return null
  return {
    at: partAt(known, section),
    count: known.sections.length,
    // A step inside the business comes first. If stepSection returns false, a step back leaves the
    // tab, and one forward goes on to what lies beyond, if anything was given for it.
    onStep(by) {
      if (stepSection(by)) return
      if (by < 0) leaveBusinessTab()
      else onBeyond?.()
    },
  }
}

/** Home's explore room: the stories, a sentence, the tabs, and a page for each of them. */
export default function ExplorePage({active, headerHeight, onNext}: RoomPageProps) {
  const {atoms} = useTheme()
  const window = useWindowDimensions()
  // Starts as the window's width and is measured from then on. A layout of width 0 keeps the last
  // one, as the pages' places are multiples of it.
  const [width, setWidth] = useState(window.width)
  const tabs = useExploreTabs()
  const count = tabs.length
  useStageDriver()
  const pager = useTabPager({tabs, width, onBeyond: onNext, steps: useSteps(onNext)})
  const {pos, jump, part, coming, settled, wanted, aimed, rtl} = pager
  // All that the pages follow: none is drawn anew because another one comes in.
  const places = {pos, jump, part, rtl}
  const mounted = useMountedTabs({count, settled, wanted})
  // By tab and not by index, so that a height stays with its sentence when tabs come or go.
  const [heads, setHeads] = useState<Partial<Record<ExploreTab, number>>>({})
  const headOf = (tab: ExploreTab) => heads[tab] ?? leastHead(tab)
  // An unchanged height gives back the same object, and React keeps the state as it is: a sentence
  // may report as often as it likes.
  const onHead = (tab: ExploreTab, height: number) =>
    setHeads(now => (now[tab] === height ? now : {...now, [tab]: height}))

  // The header may have slid away with the page before.
  const setMinimalShellMode = useSetMinimalShellMode()
  // Runs again for each newly wanted page. A negative one leaves the header as it is.
  useEffect(() => {
    if (wanted >= 0) setMinimalShellMode(false)
  }, [wanted, setMinimalShellMode])

  // Filled by the page slots: each writes under its own index, and clears that entry as it goes.
  const scrolls = useSharedValue<number[]>([])
  const scrollers = useSharedValue<(Scroller | null)[]>([])
  const headHs = tabs.map(headOf)
  const withStories = tabs.map(tab => STORY_TABS.includes(tab))
  // It is -1 when the tab isn't in the list. No page has that index, so nothing is taken off for
  // its sentence below.
  const business = tabs.indexOf(BUSINESS)
  // Eases tabAway at both ends: 0.25 becomes 0.0625 × 2.5, about 0.16, and 0.5 stays 0.5. The
  // greatest of the three counts, so stories that are away for one reason don't come back because
  // another has ended.
  const away = useDerivedValue(() => {
    const t = tabAway.get()
    return Math.max(t * t * (3 - 2 * t), storiesGone.get(), storiesCollapsed.get())
  })
  const headH = useDerivedValue(() => between(pos.get(), count, page => headHs[page] ?? 0))
  const tabsTop = useDerivedValue(() => {
    const measures = {scrolls: scrolls.get(), heads: headHs, stories: withStories}
    const lifted = away.get()
    const at = pos.get()
    const gone = businessHeadAway.get()
    const isMoving = !Number.isInteger(at)
    return between(at, count, page => {
      // The business sentence also leaves by a value of its own: with gone at 0.5 and a height of
      // 100, the tabs of that page stand 50 higher.
      const head = page === business ? gone * (headHs[page] ?? 0) : 0
      const top = tabsTopOf(pageAt(page, measures), lifted) - head
      // Between two pages, as at 1.4, each top goes through nearTop first; at rest on 1 the exact
      // one is used.
      return isMoving ? nearTop(top) : top
    })
  })

  // The stories belong to the pages about people: over the others they stay as those left them.
  const storyScroll = useSharedValue(0)
  useAnimatedReaction(
    () => {
      const ys = scrolls.get()
      const left = storyScroll.get()
      // A page without stories answers with the scroll that was kept, not with its own. On the way
      // from a page with stories at 80 to one without, both give 80, and the stories hold still.
      const scroll = between(pos.get(), count, page => (withStories[page] ? (ys[page] ?? 0) : left))
      return {scroll, top: tabsTop.get(), stories: withStories[Math.round(pos.get())]}
    },
    ({scroll, top, stories}) => {
      // Kept while the nearest page has stories; the others must not overwrite what it left.
      if (stories) storyScroll.set(scroll)
      exploreScrollY.set(scroll)
      // Adding the scroll takes it out again: tabs at 150 after a scroll of 50 are noted at 200.
      exploreTabsY.set(top + scroll)
    },
  )
  useAnimatedReaction(
    () => tabsTop.get() <= -1,
    (passed, before) => {
      // Crosses over to React when the answer flips, not on each frame. The first run has null
      // before it, so the first answer is sent as well.
      if (passed !== before) scheduleOnRN(setTabsPassed, passed)
    },
  )
  useEffect(() => exploreContentTop.set(headerHeight), [headerHeight])

  const opening = useRef<ComponentRef<typeof View>>(null)
  // The drag on the opening needs one number to start from: the scroll of the settled page, or 0
  // until that page has noted one.
  const frontScroll = useDerivedValue(() => scrolls.get()[settled] ?? 0)
  const {pan, scrollBy, stop} = useHeaderDrag(
    scrollers,
    settled,
    frontScroll as SharedValue<number>,
  )
  useWheel(opening, scrollBy)
  // A page that comes in shows from its top.
  useAnimatedReaction(
    () => coming.get(),
    ({page}, before) => {
      // The first run finds what was there already, which is no arrival, and a negative index
      // names no page.
      if (before === null || page < 0) return
      stop()
      const scroller = scrollers.get()[page]
      const to = arrivalOf(withStories[page] ?? false, storyScroll.get())
      // A page without a scroller is passed over, and one that already stands right is left alone.
      if (scroller && scrolls.get()[page] !== to) scrollTo(scroller, 0, to, false)
    },
  )

  const pages = useRef<ComponentRef<typeof View>>(null)
  useDragsAlong(pages)
  const bottom = useBottomBarOffset()
  const isStepOpen = useIsTabStepOpen()
  const isCovered = useStage(isExploreCovered) || isStepOpen
  // What a word opens is there by the time somebody taps one.
  useEffect(() => void idle().then(() => TabStepLayer.preload().catch(() => {})), [])
  return (
    <View
      testID="explorePage"
      style={[a.flex_1, CLIPPED, atoms.bg]}
      onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width || width)}
    >
      <GestureDetector gesture={pan} touchAction="pan-x">
        <ExploreOpening
          ref={opening}
          isActive={active}
          top={headerHeight}
          tabs={tabs}
          mounted={mounted}
          aimed={aimed}
          height={headOf(tabs[aimed]!)}
          tabsTop={tabsTop}
          headH={headH}
          onHead={onHead}
        />
      </GestureDetector>
      <GestureDetector gesture={pager.pan} touchAction="pan-y">
        <View ref={pages} collapsable={false} aria-hidden={isCovered} style={a.flex_1}>
          <TabPages
            tabs={tabs}
            mounted={mounted}
            front={active ? settled : null}
            width={width}
            headerHeight={headerHeight}
            heads={headHs}
            places={places}
            stories={withStories}
            away={away}
            scrolls={scrolls}
            scrollers={scrollers}
          />
        </View>
      </GestureDetector>
      <Suspense>
        <TabStepLayer bottom={bottom} />
      </Suspense>
      <CalledBackBar />
      <ExploreAsk active={active} top={headerHeight} />
    </View>
  )
}
