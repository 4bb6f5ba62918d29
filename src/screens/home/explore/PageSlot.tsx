/*
 * Puts the page of one tab in its place beside the others and notes its scroll where all pages can
 * read it. On mount it enters its scroller and scroll under its index. Scroll events then update
 * that entry, and the place is worked out from it on the UI thread, together with the pager's
 * position and how far the stories are away. Scrolls of the active page also go on to the shell.
 */
import {type ComponentRef, useEffect} from 'react'
import {type ScrollView, StyleSheet} from 'react-native'
import Animated, {
  type AnimatedRef,
  type SharedValue,
  scrollTo,
  useAnimatedRef,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated'
import {signOf} from '@/components/kit/along'
import {ScrollProvider} from '@/components/List/ScrollProvider'
import {useExploreTab} from '@/state/home/explore/tab'
import type {ExploreTab} from '@/state/home/explore/tabs'
import {type ScrollMoment, useMainScrollHandlers} from '@/state/shell/main-scroll/handlers'
import {STORIES_TRAVEL, storiesCollapsed} from '@/state/stories/stories-flight/flight'
import {followRevealScroll} from '@/state/stories/stories-flight/reveal'
import {liftOf, storiesSnap} from './opening'
import {useFirstSentence} from './sentence/useFirstSentence'
import {TabPage} from './TabPage'
import type {useTabPager} from './useTabPager'

export type Scroller = AnimatedRef<ComponentRef<typeof ScrollView>>

/** What all pages have in common. */
export interface PagesAbreast {
  width: number
  places: Pick<ReturnType<typeof useTabPager>, 'pos' | 'jump' | 'part' | 'rtl'>
  /** How far the stories are away. */
  away: SharedValue<number>
  scrolls: SharedValue<number[]>
  scrollers: SharedValue<(Scroller | null)[]>
}

interface Props extends PagesAbreast {
  tab: ExploreTab
  index: number
  isActive: boolean
  headerOffset: number
  headH: number
  hasStories: boolean
}

/** The page of a tab, in its place beside the others. Each keeps its own scroll. */
export function PageSlot({tab, index, isActive, width, headerOffset, headH, ...shared}: Props) {
  const {places, hasStories, away, scrolls, scrollers} = shared
  const {pos, jump, part, rtl} = places
  useFirstSentence(tab, useExploreTab() === tab)
  const scroller: Scroller = useAnimatedRef()
  const main = useMainScrollHandlers()
  const before = useSharedValue<number | null>(null)

  useEffect(() => {
    const put = (next: Scroller | null) =>
      scrollers.modify(now => {
        'worklet'
        const list = [...now]
        list[index] = next
        return list as never
      })
    // The last scroll outlives a change of index: a page at 120 that moves from index 2 to 1
    // writes its 120 there.
    put(scroller)
    // Another tab before it may have come or gone.
    note(scrolls, index, before.get() ?? 0)
    // React runs the clean-ups of a commit before its new effects, so a slot that clears its old
    // index doesn't wipe what a neighbour enters there.
    return () => {
      put(null)
      note(scrolls, index, 0)
    }
  }, [scroller, scrollers, scrolls, index, before])

  const place = useAnimatedStyle(() => {
    const {page, slot} = jump.get()
    // A far page can stand in a nearer slot: with page 4 and slot 1, page 4 is placed at 1, and
    // page 1 is hidden meanwhile.
    const at = index === page ? slot : index
    const beside = at - pos.get()
    const lift = liftOf({scrollY: scrolls.get()[index] ?? 0, hasStories}, away.get())
    // The page that another stands in for, and all that can't be seen, are out of the way.
    const isHidden = Math.abs(beside) >= 1 || (page >= 0 && index === slot && index !== page)
    // Only the page in front has parts to pull at.
    const shift = beside === 0 ? -part.get() : beside
    // At position 1.25 and a width of 400, page 2 stands 300 to the side, mirrored by the reading
    // direction. What is hidden also moves two widths away, since a clear view can still catch
    // touches.
    return {
      opacity: isHidden ? 0 : 1,
      transform: [
        {translateX: isHidden ? 2 * width : shift * width * signOf(rtl)},
        {translateY: -lift},
      ],
    }
  })

  const onScroll = (event: ScrollMoment) => {
    'worklet'
    // A bounce past the top gives a negative offset, which counts as 0.
    const y = Math.max(0, event.contentOffset.y)
    note(scrolls, index, y)
    if (isActive) {
      main.onScroll(event)
      followRevealScroll(y, before.get())
    }
    // Set last: the reveal above compares the new scroll with the one before it.
    before.set(y)
  }
  const onEndDrag = (event: ScrollMoment) => {
    'worklet'
    main.onEndDrag(event)
    // Without stories, or with them collapsed, there is nothing to snap to. The shell has been
    // told by then in either case.
    if (!hasStories || storiesCollapsed.get() > 0) return
    const to = storiesSnap(Math.max(0, event.contentOffset.y), event.velocity?.y ?? 0)
    if (to !== undefined) scrollTo(scroller, 0, to, true)
  }
  return (
    <Animated.View aria-hidden={!isActive} style={[styles.page, place]}>
      <ScrollProvider {...main} onScroll={onScroll} onEndDrag={onEndDrag}>
        <TabPage
          tab={tab}
          place={{index, places}}
          isActive={isActive}
          headerOffset={headerOffset}
          headH={headH}
          hasStories={hasStories}
          scrollElRef={scroller as never}
        />
      </ScrollProvider>
    </Animated.View>
  )
}

/**
 * Changes a copy of the list, so the other pages' entries are carried over. An index past the end
 * leaves gaps, which readers take as 0. It is a worklet because scroll handlers call it on the UI
 * thread, while the effect calls it from React.
 */
function note(scrolls: SharedValue<number[]>, index: number, y: number) {
  'worklet'
  scrolls.modify(now => {
    'worklet'
    const list = [...now]
    list[index] = y
    return list as never
  })
}

const styles = StyleSheet.create({
  // Lifted over the stories, it still reaches the window's foot.
  page: {position: 'absolute', top: 0, left: 0, right: 0, bottom: -STORIES_TRAVEL},
})
