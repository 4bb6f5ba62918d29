/*
 * Puts together the page of the current business. Mode, project and section come from the shared
 * business state, and the sections are handed to the row of tabs through showSections. Page
 * scrolls either First, while isNew holds, or BusinessBody. When the current section is a room,
 * SectionRoom is laid over that page with a list of its own, and its scrolling drives the style
 * that useHeadAway gives for the whole view.
 */
import {useLingui} from '@lingui/react/macro'
import {type ComponentRef, type ReactNode, useEffect, useEffectEvent, useRef} from 'react'
import Animated, {useAnimatedScrollHandler} from 'react-native-reanimated'
import {LoadError} from '@/components/List/LoadError'
import {useListScroll} from '@/components/List/useListScroll'
import {atoms as a} from '@/components/theme'
import {useDragMoments} from '@/platform/drag-moments'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {KeyboardAwareScrollView} from '@/platform/keyboard/views'
import type {PageProps} from '@/screens/home/explore/pages/PostsPage'
import {useBusiness} from '@/state/business/business'
import {useProjectQuery} from '@/state/business/queries/projects'
import {currentSection, useBusinessSections} from '@/state/business/sections'
import {showSections} from '@/state/business/shown-sections'
import {useFirstBusiness} from '@/state/business/useFirstBusiness'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import {useSpineToTop} from '@/state/shell/spine/useSpineToTop'
import {ProjectScopeProvider} from '@/state/studio/rooms/scope'
import {BusinessBody} from './BusinessBody'
import {SectionRoom} from './SectionRoom'
import {TilesLoading, useTileSize} from './tiles'
import {useCreateDoor} from './useCreateDoor'
import {useHeadAway} from './useHeadAway'

/** The user's businesses, on the explore page: one of them at a time. */
export function BusinessTab(page: PageProps) {
  const {isActive, headerOffset, headH} = page
  const {mode, projectId, section} = useBusiness()
  const first = useFirstBusiness(isActive)
  useCreateDoor(isActive)
  // A hook cannot be skipped, so the choice is made in its argument: the project's id is passed on
  // only in status mode.
  const {data: project} = useProjectQuery(mode === 'status' && projectId ? projectId : '')
  const sections = useBusinessSections()
  const parts = mode === 'status' ? sections : null
  // They stand in the row of tabs, which is drawn whenever they change.
  useEffect(() => showSections(parts), [parts])
  // Kept apart from the effect above so that it runs only on unmount. As that effect's cleanup, it
  // would empty the row before each change of the sections.
  useEffect(() => () => showSections(null), [])
  const part = parts && currentSection(parts, section)
  // The tab is a pair of route and key, and the key is what useHeadAway gets below. Both are
  // undefined when the section is not a room.
  const room = part?.content.kind === 'room' ? part.content.tab : undefined
  const head = useHeadAway(room?.[1], headH)
  return (
    <ProjectScopeProvider
      scope={project ? {projectId: project.id, title: project.title} : null}
      isHidden={!isActive}
    >
      <Animated.View testID="businessTab" style={head.style}>
        <Page {...page}>{first.isNew ? <First {...first} /> : <BusinessBody />}</Page>
        {room && (
          <SectionRoom tab={room} isActive={isActive} top={headerOffset} onScroll={head.onScroll} />
        )}
      </Animated.View>
    </ProjectScopeProvider>
  )
}

/** Until it is known which business is the first. */
function First({isError, retry}: Omit<ReturnType<typeof useFirstBusiness>, 'isNew'>) {
  const {t} = useLingui()
  const size = useTileSize()
  // No error means that the answer is still awaited.
  if (!isError) return <TilesLoading {...size} />
  return (
    <LoadError variant="page" sentence={t`Your businesses could not be loaded.`} onRetry={retry} />
  )
}

/**
 * The explore page may hand over a function, a ref object or nothing. Page needs the same view for
 * itself, so it cannot just pass that ref on and fills both by hand.
 */
function give(to: PageProps['scrollElRef'], view: never) {
  if (typeof to === 'function') to(view)
  else if (to) to.current = view
}

/** Scrolls what is shown, and the explore page hears of it. */
function Page({isActive, headerOffset, scrollElRef, children}: PageProps & {children: ReactNode}) {
  // Both must hold: the screen is in front and this tab is the active one. Otherwise a hidden tab
  // would also answer the soft reset and switch the keyboard controller.
  const isInFront = useIsInFront() && isActive
  useEnableKeyboardController(isInFront)
  const handlers = useListScroll({})
  const onScroll = useAnimatedScrollHandler(handlers)
  const moments = useDragMoments(handlers)
  const bottom = useBottomBarOffset(24)
  const page = useRef<ComponentRef<typeof Animated.ScrollView>>(null)
  // As an effect event it can be called from the effects below without being one of their
  // dependencies.
  const toTop = useEffectEvent((animated = true) => page.current?.scrollTo({y: 0, animated}))
  // The inner arrow drops whatever the listener is given, so animated keeps its default of true.
  // What listenSoftReset returns becomes the cleanup.
  useEffect(() => (isInFront ? listenSoftReset(() => toTop()) : undefined), [isInFront])
  useSpineToTop(isActive, () => page.current?.scrollTo({y: 0, animated: true}))
  // Another business or part of it, or the next question, is read from its beginning.
  const {mode, projectId, workplace, editing, section} = useBusiness()
  // Picks the value that tells, in the current mode, what is being read. Null means that nothing
  // is chosen yet, and the scroll is then left alone.
  const shown = {status: projectId, work: workplace, create: editing, switch: ''}[mode]
  // section is not read inside but is listed, so that moving to another part of the same business
  // scrolls up too. This jump is not animated.
  useEffect(() => {
    if (shown !== null) toTop(false)
  }, [shown, section])
  return (
    <KeyboardAwareScrollView
      ref={(view: never) => {
        page.current = view
        give(scrollElRef, view)
      }}
      ScrollViewComponent={Animated.ScrollView as never}
      testID="businessPage"
      style={a.flex_1}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      scrollEventThrottle={16}
      bottomOffset={bottom}
      {...moments}
      onScroll={onScroll as never}
      contentContainerStyle={{paddingTop: headerOffset, paddingBottom: bottom}}
    >
      {children}
    </KeyboardAwareScrollView>
  )
}
