/*
 * Shows one business at a time: head and body in one scroll view, and over them a room when the
 * current section holds one. The mode, project and section from useBusiness decide what is drawn,
 * and the loaded project is given as scope to all that lies beneath. As long as the first business
 * is not settled, loading tiles or an error stand in for the body. Page ties the scroll view to
 * the explore page's ref and to the signals that send it back to the top.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {type ComponentRef, type Ref, useEffect, useEffectEvent, useRef, useState} from 'react'
import {View} from 'react-native'
import Animated, {useAnimatedScrollHandler} from 'react-native-reanimated'
import {LoadError} from '@/components/List/LoadError'
import {useListScroll} from '@/components/List/useListScroll'
import {atoms as a} from '@/components/theme'
import {useDragMoments} from '@/platform/drag-moments'
import {KeyboardAwareScrollView} from '@/platform/keyboard/views'
import {useBusiness} from '@/state/projects/business'
import {useProjectQuery} from '@/state/queries/projects/projects'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {ProjectScopeProvider} from '@/state/shell/rooms/scope'
import {useSpineToTop} from '@/state/shell/spine/useSpineToTop'
import {BusinessBody} from './BusinessBody'
import {BusinessHead} from './BusinessHead'
import {LineField} from './create/LineField'
import {SectionRoom} from './SectionRoom'
import {Sections} from './Sections'
import {currentSection, useBusinessSections} from './sections'
import {TilesLoading, useTileSize} from './tiles'
import {useCreateDoor} from './useCreateDoor'
import {useFirstBusiness} from './useFirstBusiness'

interface Props {
  isActive: boolean
  headerOffset: number
  scrollElRef: Ref<never>
}

/** The user's businesses, on the explore page: one of them at a time. */
export function BusinessTab({isActive, headerOffset, scrollElRef}: Props) {
  const {mode, projectId, section} = useBusiness()
  const first = useFirstBusiness(isActive)
  useCreateDoor(isActive)
  const {data: project} = useProjectQuery(mode === 'status' && projectId ? projectId : '')
  const sections = useBusinessSections()
  // Outside status mode there are no parts, and then the row of sections, the current part and the
  // room all fall away together.
  const parts = mode === 'status' ? sections : null
  const part = parts && currentSection(parts, section)
  const room = part?.content.kind === 'room' ? part.content.tab : undefined
  // Measured on layout, so it is 0 at first and follows the head when the line field or the
  // sections come and go. The room begins right under the head: an offset of 100 and a head of 140
  // put its top at 240.
  const [headH, setHeadH] = useState(0)
  return (
    <ProjectScopeProvider
      scope={project ? {projectId: project.id, title: project.title} : null}
      isHidden={!isActive}
    >
      <View testID="businessTab" style={a.flex_1}>
        <Page isActive={isActive} headerOffset={headerOffset} scrollElRef={scrollElRef}>
          <View
            onLayout={({nativeEvent}) => setHeadH(nativeEvent.layout.height)}
            style={[a.pt_xl, a.pb_md, a.gap_md]}
          >
            {mode === 'create' && <LineField />}
            <BusinessHead />
            {parts && <Sections known={parts} />}
          </View>
          {first.isNew ? <First {...first} /> : <BusinessBody />}
        </Page>
        {room && <SectionRoom tab={room} isActive={isActive} top={headerOffset + headH} />}
      </View>
    </ProjectScopeProvider>
  )
}

/** Until it is known which business is the first. */
function First({isError, retry}: Omit<ReturnType<typeof useFirstBusiness>, 'isNew'>) {
  const {t} = useLingui()
  const size = useTileSize()
  // Whatever is not an error counts as still loading.
  if (!isError) return <TilesLoading {...size} />
  return <LoadError variant="page" sentence={t`Your businesses did not load.`} onRetry={retry} />
}

/** Head and body scroll together, and the explore page hears of it. */
function Page({
  isActive,
  headerOffset,
  scrollElRef,
  children,
}: Props & {children: React.ReactNode}) {
  // isActive tells only which tab is chosen; it can stay true while another screen covers this
  // one, so the focus of the screen is asked as well.
  const isInFront = useIsFocused() && isActive
  const handlers = useListScroll({})
  // The same handlers feed the scroll handler and the drag moments, so both must be built from
  // this one object.
  const onScroll = useAnimatedScrollHandler(handlers)
  const moments = useDragMoments(handlers)
  const bottom = useBottomBarOffset(24)
  const page = useRef<ComponentRef<typeof Animated.ScrollView>>(null)
  const toTop = useEffectEvent(() => page.current?.scrollTo({y: 0, animated: true}))
  // What listenSoftReset returns becomes the effect's cleanup, so the tab stops listening as soon
  // as it is no longer in front. The effect event keeps toTop out of the dependencies.
  useEffect(() => (isInFront ? listenSoftReset(() => toTop()) : undefined), [isInFront])
  useSpineToTop(isActive, () => page.current?.scrollTo({y: 0, animated: true}))
  return (
    <KeyboardAwareScrollView
      ref={(view: never) => {
        // Two owners need the view: page scrolls it to the top from here, and scrollElRef hands it
        // to the caller, as a function or as an object. React passes null on unmount, which clears
        // both.
        page.current = view
        if (typeof scrollElRef === 'function') scrollElRef(view)
        else if (scrollElRef) scrollElRef.current = view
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
