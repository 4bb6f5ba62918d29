import {useLingui} from '@lingui/react/macro'
import {createContext, type ReactNode, useContext} from 'react'
import {StyleSheet, View, type ViewStyle} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {CalendarClock_Stroke2_Corner0_Rounded as CalendarClock} from '@/components/icons/CalendarClock'
import {DotGrid_Stroke2_Corner0_Rounded as DotGrid} from '@/components/icons/DotGrid'
import {readingOf, useReading} from '@/components/kit/reading'
import {useTheme} from '@/components/theme'
import {readHourCycle} from '@/platform/locales'
import {useAskRoom, useRiding} from '@/state/home/explore/ask'
import {useExploreTab} from '@/state/home/explore/tab'
import {BUSINESS} from '@/state/home/explore/tabs'
import {useHomeProject} from '@/state/home/project'
import {useSoonBooking} from '@/state/home/soon'
import {peekOpen} from '@/state/home/waiting-chats'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSpineSearch} from '@/state/search/search'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {openSheetPage} from '@/state/shell/plus-sheet/plus-store'
import {useStage} from '@/state/shell/spine/stage'
import {TOP_DOOR} from '@/state/stories/stories-flight/tray-metrics'
import {Door, type Position} from './Door'
import {useFollowing} from './follow'

/** Something else has the user's attention: a ride, a room of the assistant, a tab's sentence. */
export function useHomeBusy(): boolean {
  const riding = useRiding()
  const room = useAskRoom()
  const talking = useStage(({tabTalk}) => tabTalk)
  return riding || room !== null || talking
}

/** Whether the seat at the row's end has anything in it. */
function useEndSeatTaken(): boolean {
  const project = useHomeProject()
  const onBusiness = useExploreTab() === BUSINESS
  const soon = useSoonBooking()
  return (onBusiness && !!project) || !!soon
}

interface BesideProps {
  /** How far it stays from the row's end where nothing sits there. */
  away: number
  style: ViewStyle[]
  children: ReactNode
}

const EndSeatTaken = createContext(false)
EndSeatTaken.displayName = 'EndSeatTaken'

/** Tells what stands in the row whether its end is free. Apart, so that the header is not drawn anew for it. */
export const EndSeatWatch = ({children}: {children: ReactNode}) => (
  <EndSeatTaken value={useEndSeatTaken()}>{children}</EndSeatTaken>
)

/** Makes room for what sits at the row's end. */
export function BesideEndSeat({away, style, children}: BesideProps) {
  const taken = useContext(EndSeatTaken) ? TOP_DOOR : 0
  return <View style={[...style, useReading().atEnd(away + taken)]}>{children}</View>
}

interface RowProps {
  isRTL: boolean
  position: Position
}

/** The seat at the end of the header's top row, where anything sits in it. */
export const HomeTopRow = (props: RowProps) => useContext(EndSeatTaken) && <EndSeat {...props} />

function EndSeat({isRTL, position}: RowProps) {
  const busy = useHomeBusy()
  const open = useSpineSearch(search => search.open)
  const onBusiness = useExploreTab() === BUSINESS
  const free = useFollowing(!busy, {on: 260, off: 160})
  const seen = useAnimatedStyle(() => ({opacity: free.get() * (1 - peekOpen.get())}))
  return (
    <Animated.View
      // Not a style: written into a page as it is, it would cover the chats' door.
      pointerEvents={busy ? 'none' : 'box-none'}
      style={[styles.seat, readingOf(isRTL).atEnd(0), seen]}
    >
      <MoreButton shown={onBusiness} isRTL={isRTL} position={position} />
      <HomeReminder busy={busy || open} position={position} />
    </Animated.View>
  )
}

interface MoreProps {
  shown: boolean
  isRTL: boolean
  position: Position
}

/** What else can be done with the business project. */
export function MoreButton({shown, isRTL, position}: MoreProps) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const project = useHomeProject()
  const visible = shown && !!project
  return (
    <View
      style={[
        styles.more,
        readingOf(isRTL).atEnd(0),
        {opacity: visible ? 1 : 0, pointerEvents: visible ? 'auto' : 'none'},
      ]}
    >
      {visible && (
        <Door
          position={position}
          testID="homeHeaderBusinessMore"
          label={t`More for this project`}
          hint={t`Opens the project’s page`}
          onPress={() => {
            haptic('Light')
            openSheetPage({name: 'project', ...project})
          }}
          icon={color => <DotGrid width={24} fill={color as string} />}
        />
      )}
    </View>
  )
}

/** A booking begins soon: the way to it. */
export function HomeReminder({busy, position}: {busy: boolean; position: Position}) {
  const {t, i18n} = useLingui()
  const {atoms, palette} = useTheme()
  const navigation = useNavigationDeduped()
  const soon = useSoonBooking()
  if (!soon || busy) return null
  const time = i18n.date(new Date(soon.startsAt), {
    hour: 'numeric',
    minute: 'numeric',
    hourCycle: readHourCycle(),
  })
  const what = soon.serviceTitle ?? t`Your booking`
  return (
    <Door
      testID="homeReminder"
      position={position}
      label={t`${what} begins at ${time}`}
      onPress={() => navigation.push('MyBookingDetail', {bookingId: soon.id})}
      icon={color => (
        <View>
          <CalendarClock width={24} fill={color as string} />
          <View
            style={[
              styles.dot,
              {backgroundColor: palette.primary_500, borderColor: atoms.bg.backgroundColor},
            ]}
          />
        </View>
      )}
    />
  )
}

const styles = StyleSheet.create({
  seat: {position: 'absolute', top: 0, width: TOP_DOOR, height: TOP_DOOR, zIndex: 1},
  more: {position: 'absolute', top: 0},
  dot: {
    position: 'absolute',
    top: -3,
    right: -3,
    width: 10,
    height: 10,
    borderRadius: 5,
    borderWidth: 2,
  },
})
