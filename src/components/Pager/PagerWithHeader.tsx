import {type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef, useState} from 'react'
import {View} from 'react-native'
import {scrollTo, useAnimatedReaction, useSharedValue} from 'react-native-reanimated'
import {scheduleOnRN, scheduleOnUI} from 'react-native-worklets'
import {useSame} from '@/base/same'
import {useStable} from '@/base/useStable'
import type {ListScrollHandlers} from '@/components/List/ScrollProvider'
import {atoms as a} from '@/components/theme'
import {AboveTabs} from './AboveTabs'
import {furthestUp} from './geometry'
import {PagerHeaderProvider} from './header-context'
import {Pager, type PagerHandle, usePagerDrag} from './Pager'
import {PagerItem, type PageScroller, type RenderPage} from './PagerItem'
import {PagerTabBar, type RenderHeader} from './PagerTabBar'
import type {Signs} from './SignBar'
import type {Props as TabBarProps} from './TabBar'
import {useHeaderDrag} from './useHeaderDrag'

type Tab = RenderPage | false | null | undefined

interface Props extends Pick<TabBarProps, 'items' | 'icons'> {
  /** One for each title, in its place: the titles are then only read out. */
  signs?: Signs
  /** One function a tab, in the order of `items`. */
  children: Tab | Tab[]
  isHeaderReady: boolean
  renderHeader?: RenderHeader
  initialPage?: number
  onPageSelected?: (page: number) => void
  /** The tab that is open already was pressed; without it, its page goes to its top. */
  onCurrentPageSelected?: (page: number) => void
  allowHeaderOverScroll?: boolean
  transparentTabBar?: boolean
  /** An island that opens the screen lets its own tabs fly to these. */
  landingKey?: string
  /** Floats over the end of the pages. */
  floating?: ReactNode
  testID?: string
}

const ignore: ListScrollHandlers['onScroll'] = () => {
  'worklet'
}

/** Kept as long as they are the same: no page is drawn for another's sake. */
const useTabs = (given: Props['children']) => useSame([given].flat().filter(tab => !!tab))

function useForWorklets(value: number) {
  const shared = useSharedValue(value)
  useEffect(() => shared.set(value), [shared, value])
  return shared
}

/** Swiped pages under one header. It slides up as the open page scrolls, until the tabs remain. */
export function PagerWithHeader({
  children,
  items,
  icons,
  signs,
  isHeaderReady,
  renderHeader,
  initialPage = 0,
  onPageSelected,
  onCurrentPageSelected,
  allowHeaderOverScroll,
  transparentTabBar,
  landingKey,
  floating,
  testID,
}: Props): ReactNode {
  const tabs = useTabs(children)
  const pager = useRef<PagerHandle>(null)
  const [currentPage, setCurrentPage] = useState(initialPage)
  const [height, setHeight] = useState(0)
  const [headerOnlyHeight, setHeaderOnlyHeight] = useState(0)
  const [minimumHeaderHeight, setMinimumHeight] = useState(0)
  const [tabBarHeight, setTabBarHeight] = useState(0)
  const [isSwiped, setSwiped] = useState(false)
  const isMeasured = isHeaderReady && headerOnlyHeight > 0 && tabBarHeight > 0
  // Nothing is drawn anew for a part of it.
  const headerHeight = isMeasured ? headerOnlyHeight + tabBarHeight : 0
  const furthest = furthestUp(headerOnlyHeight, minimumHeaderHeight)
  const minHeight = isMeasured ? height + furthest : 0
  const drag = usePagerDrag(initialPage)

  const scrollY = useSharedValue(0)
  const limit = useForWorklets(furthest)
  const top = useForWorklets(-headerHeight)
  const scrollers = useSharedValue<(PageScroller | null)[]>([])
  /** Where each page was put last. One that was read further keeps its place until the header has another. */
  const places = useSharedValue<number[]>([])

  const headerDrag = useHeaderDrag(scrollers, currentPage, scrollY)

  const registerRef = (scroller: PageScroller | null, index: number) =>
    scheduleOnUI(() => {
      'worklet'
      const next = [...scrollers.get()]
      next[index] = scroller
      scrollers.set(next)
      if (!scroller) return
      // One that comes late finds the header where the page before has left it.
      const place = Math.min(scrollY.get(), limit.get())
      const placed = [...places.get()]
      placed[index] = place
      places.set(placed)
      scrollTo(scroller, 0, place, false)
    })

  const record: ListScrollHandlers['onScroll'] = ({contentOffset: {y}}) => {
    'worklet'
    if (top.get() < 0 && Math.round(y * 2) / 2 === top.get()) return
    scrollY.set(y)
  }

  /** The page that comes in must stand where the header ends. */
  const align = () => {
    'worklet'
    const place = Math.min(scrollY.get(), limit.get())
    const placed = places.get()
    scrollers.get().forEach((scroller, index) => {
      const isThere = index === currentPage || placed[index] === place
      if (scroller && !isThere) scrollTo(scroller, 0, place, false)
    })
    places.set(scrollers.get().map(() => place))
  }
  useAnimatedReaction(
    () => drag.dragState.get(),
    (state, before) => {
      if (state !== 'dragging' || before === state) return
      align()
      scheduleOnRN(setSwiped, true)
    },
  )

  const select = useStable((page: number) => {
    headerDrag.stop()
    scheduleOnUI(align)
    pager.current?.setPage(page)
  })

  // The open one can go: a shop, when its owner is blocked.
  const lastPage = tabs.length - 1
  const leaveGone = useEffectEvent(() => {
    if (currentPage > lastPage) select(0)
  })
  useLayoutEffect(() => leaveGone(), [lastPage])

  const toTop = (page: number) =>
    scheduleOnUI(() => {
      'worklet'
      const scroller = scrollers.get()[page]
      if (scroller) scrollTo(scroller, 0, 0, true)
    })
  const selectCurrent = useStable((page: number) => {
    headerDrag.stop()
    ;(onCurrentPageSelected ?? toTop)(page)
  })
  const selected = useStable((page: number) => {
    scrollY.set(now => Math.min(now, furthest))
    setCurrentPage(page)
    onPageSelected?.(page)
  })

  return (
    <View
      testID={testID}
      style={[a.flex_1, a.overflow_hidden]}
      onLayout={({nativeEvent}) => setHeight(nativeEvent.layout.height)}
    >
      <PagerHeaderProvider scrollY={scrollY} headerHeight={headerHeight} furthest={limit}>
        <PagerTabBar
          {...drag}
          testID={testID && `${testID}-tabs`}
          items={items}
          icons={icons}
          signs={signs}
          currentPage={currentPage}
          furthest={limit}
          isHeaderReady={isHeaderReady}
          scrollY={scrollY}
          drag={headerDrag}
          renderHeader={renderHeader}
          setMinimumHeight={setMinimumHeight}
          onHeaderOnlyLayout={setHeaderOnlyHeight}
          onTabBarLayout={({nativeEvent}) => setTabBarHeight(nativeEvent.layout.height)}
          onSelect={select}
          onCurrentPageSelected={selectCurrent}
          allowHeaderOverScroll={allowHeaderOverScroll}
          transparentTabBar={transparentTabBar}
          landingKey={landingKey}
        />
      </PagerHeaderProvider>
      <Pager {...drag} ref={pager} initialPage={initialPage} onPageSelected={selected}>
        {tabs.map((renderTab, index) => (
          <PagerItem
            key={index}
            index={index}
            headerHeight={headerHeight}
            minHeight={minHeight}
            isFocused={index === currentPage}
            isNear={Math.abs(index - currentPage) <= 1}
            isSwiped={isSwiped}
            isReady={isMeasured}
            onBeginDrag={headerDrag.stop}
            onScrollWorklet={index === currentPage ? record : ignore}
            registerRef={registerRef}
            renderTab={renderTab}
          />
        ))}
      </Pager>
      {floating && (
        <AboveTabs
          scrollY={scrollY}
          headerHeight={headerOnlyHeight + tabBarHeight}
          pageHeight={height}
        >
          {floating}
        </AboveTabs>
      )}
    </View>
  )
}
