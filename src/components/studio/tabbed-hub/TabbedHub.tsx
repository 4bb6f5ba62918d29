/*
 * Holds several screens under one header and keeps those that were opened mounted while another is
 * in front. Two pieces of state carry this: the key of the chosen tab, and the keys opened so far,
 * which decide whether a tab gets a TabSlot. Wide windows switch directly from PrimaryTabBar,
 * while narrow ones go through a pager that reports the page back. The screen in front can lend
 * the header a title, a way back and a background, or hide the tabs, through `useLentHeaders`.
 */
import {type RouteProp, useNavigation, useRoute} from '@react-navigation/native'
import {
  type ComponentProps,
  type ReactNode,
  type Ref,
  startTransition,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react'
import {View} from 'react-native'
import {useAnimatedReaction} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useLandingReady} from '@/components/island/landing/target'
import * as Layout from '@/components/Layout'
import {Pager, type PagerHandle, usePagerDrag} from '@/components/Pager/Pager'
import {atoms as a, useBreakpoints, useTheme} from '@/components/theme'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {useStandaloneRoomChrome} from '@/state/studio/rooms/chrome'
import {ProjectScopeProvider, scopeOf} from '@/state/studio/rooms/scope'
import {useActiveStudioStore, useStudioStores} from '@/state/studio/rooms/stores'
import {HubHead} from './HubHead'
import {useLentHeaders} from './lent'
import {PrimaryTabBar} from './PrimaryTabBar'
import {RoomTabs} from './RoomTabs'
import {type HubTab, TabSlot} from './TabSlot'
import {useHubSheet} from './useHubSheet'

interface Props {
  title: string
  /** At least one. Give the same list until it changes. */
  tabs: readonly HubTab[]
  /** The tab to open on, where no link names one. */
  first?: string
  /** Stands across from the title. */
  headerRight?: ReactNode
  /** Stands between the title and the tabs. */
  above?: ReactNode
}

type HubParams = {projectId?: unknown; tab?: string; islandLanding?: string} | undefined
const useHubRoute = () => useRoute<RouteProp<{[hub: string]: HubParams}>>()

/** Several screens of the studio under one title. Each stays as it is while others are looked at. */
export function TabbedHub(props: Props) {
  // The scope is read out here so that the hooks of TabbedHubInner already run inside its
  // provider.
  const scope = scopeOf(useHubRoute().params?.projectId)
  return (
    <ProjectScopeProvider scope={scope}>
      <TabbedHubInner {...props} />
    </ProjectScopeProvider>
  )
}

function TabbedHubInner({title, tabs, first, headerRight, above}: Props) {
  const {atoms} = useTheme()
  const {gtMobile} = useBreakpoints()
  const navigation = useNavigation<ScreenNavigation>()
  const {key, name, params} = useHubRoute()
  useLandingReady(params?.islandLanding, true)

  // A missing or unknown key gives -1, which is raised to 0, so the first tab stands in. This is
  // why `tabs` must not be empty.
  const placeOf = (tab?: string) =>
    Math.max(
      0,
      tabs.findIndex(one => one.key === tab),
    )
  // Kept as a key, not an index, so the same tab stays in front if the list changes its order. If
  // that tab leaves the list, `current` falls back to 0.
  const [chosen, choose] = useState(() => tabs[placeOf(params?.tab ?? first)]!.key)
  // Only grows. Taking a key out would unmount that tab's screen and lose its state.
  const [opened, setOpened] = useState([chosen])
  const current = placeOf(chosen)
  /** Its screen is drawn after the press has been answered. */
  const open = (index: number) => {
    const {key: tab} = tabs[index]!
    startTransition(() => setOpened(now => (now.includes(tab) ? now : [...now, tab])))
  }
  // The choice is updated at once, while the mounting inside `open` runs as a transition, so the
  // tabs can answer before a heavy screen is rendered.
  const show = (index: number) => {
    choose(tabs[index]!.key)
    open(index)
  }

  // Stays null in wide windows, where no pager is rendered.
  const pager = useRef<PagerHandle>(null)
  // With a pager, only the page is set here, and `show` follows through `onPageSelected`. Without
  // one, `show` is called directly.
  const goTo = (index: number) => (pager.current ? pager.current.setPage(index) : show(index))
  // A link to another tab of the hub that is open already.
  const follow = useEffectEvent((tab?: string) => {
    // Params that name no tab leave the chosen one as it is.
    if (tab) goTo(placeOf(tab))
  })
  // The first run of the effect is skipped, because the initial state has already taken
  // `params.tab` into account.
  const isNew = useRef(true)
  // Depends on the params object, not on the tab's key, so a new link to the same tab is followed
  // again after the user has moved elsewhere.
  useEffect(() => {
    if (!isNew.current) follow(params?.tab)
    isNew.current = false
  }, [params])

  const {lentBy, setterOf} = useLentHeaders()
  // Only what the tab in front has lent is applied. What the others lent is kept and shows again
  // on return to them.
  const lent = lentBy(tabs[current]!.key)
  const {openSheet, sheet} = useHubSheet()
  const isInBar = useStandaloneRoomChrome(headerRight, lent.back ?? undefined)
  // Compares this route with the bottom one of the navigator's state; with nothing below it,
  // HubHead shows the large title.
  const isFirst = navigation.getState().routes[0]?.key === key
  // A single tab needs no bar, and the screen in front may ask for the bar to go.
  const hasTabs = tabs.length > 1 && !lent.hidesTabs

  // A tab that was never opened yields null but keeps its index, so the slots stay lined up with
  // `tabs` for the pager.
  const slots = tabs.map((tab, index) =>
    opened.includes(tab.key) ? (
      <TabSlot
        key={tab.key}
        tab={tab}
        isActive={index === current}
        navigation={navigation}
        setter={setterOf(tab.key)}
        pager={!gtMobile}
      />
    ) : null,
  )
  return (
    <Layout.Screen
      testID={`tabs-${name}`}
      style={[atoms.bg, !!lent.bg && {backgroundColor: lent.bg}]}
    >
      {!isInBar && (
        <Head
          title={lent.title ?? title}
          isFirst={isFirst}
          onBack={lent.back ?? undefined}
          onPressTitle={openSheet}
          right={headerRight}
        />
      )}
      {!lent.hidesTabs && above && <View style={isInBar && a.pt_md}>{above}</View>}
      {gtMobile ? (
        <>
          {hasTabs && (
            <PrimaryTabBar
              testID="roomTabs"
              accessibilityLabel={title}
              items={tabs}
              activeKey={tabs[current]!.key}
              onChange={tab => show(placeOf(tab))}
            />
          )}
          <View style={a.flex_1}>{slots}</View>
        </>
      ) : (
        <SwipedTabs
          ref={pager}
          tabs={tabs}
          current={current}
          hasTabs={hasTabs}
          onSelect={goTo}
          onPage={show}
          onPull={open}
          pages={slots}
        />
      )}
      {sheet}
    </Layout.Screen>
  )
}

type HeadProps = ComponentProps<typeof HubHead>

/** Which stores there are is only asked for where it tells something. */
function Head(props: HeadProps) {
  return useActiveStudioStore().isOwn ? <HubHead {...props} /> : <HeadElsewhere {...props} />
}

function HeadElsewhere(props: HeadProps) {
  const {options, activeStoreDid} = useStudioStores()
  // If no option matches, the label is undefined and the head shows no store name.
  const store = options.find(({storeDid}) => storeDid === activeStoreDid)
  return <HubHead {...props} storeName={store?.label} />
}

interface SwipedProps {
  ref: Ref<PagerHandle>
  tabs: readonly HubTab[]
  current: number
  hasTabs: boolean
  /** A tab was pressed. */
  onSelect: (index: number) => void
  /**
   * The pager reports its selected page here, and this is what moves `chosen` along after a swipe.
   */
  onPage: (index: number) => void
  /** A finger draws a page in. */
  onPull: (index: number) => void
  /**
   * One entry per tab, in the same order; the page's key is read from `tabs` by index.
   */
  pages: ReactNode[]
}

function SwipedTabs({ref, tabs, current, hasTabs, onSelect, onPage, onPull, pages}: SwipedProps) {
  // Frozen at mount. The pager moves by itself afterwards, so its starting page must not follow
  // `current`.
  const [first] = useState(current)
  const drag = usePagerDrag(first)
  useAnimatedReaction(
    () => {
      // Finds the page coming in from the side, with -1 for none. At 1.2 the nearest page is 1 and
      // the result is 2; at 1.8 the nearest is 2 and the result is 1. A whole number means no
      // second page is in sight.
      const at = drag.dragProgress.get()
      if (drag.dragState.get() !== 'dragging' || Number.isInteger(at)) return -1
      return at > Math.round(at) ? Math.ceil(at) : Math.floor(at)
    },
    (page, before) => {
      // The position changes with every frame, so a page is reported only when it differs from the
      // last result. The reaction runs on the UI thread, and `onPull` sets React state, hence the
      // hop.
      if (page >= 0 && page !== before) scheduleOnRN(onPull, page)
    },
  )
  return (
    <>
      {hasTabs && (
        <RoomTabs
          testID="roomTabs"
          tabs={tabs}
          selected={current}
          dragProgress={drag.dragProgress}
          onPress={onSelect}
        />
      )}
      <Pager {...drag} ref={ref} initialPage={first} onPageSelected={onPage}>
        {pages.map((page, index) => (
          <View key={tabs[index]!.key} style={a.flex_1}>
            {page}
          </View>
        ))}
      </Pager>
    </>
  )
}
