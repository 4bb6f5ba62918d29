/*
 * Lists the rooms, opens one on a press and lets the user pin or unpin it with a switch beside it.
 * useIslandRooms supplies the rooms and the pinned keys, which the caller passes on to RoomsList
 * as props. There toggle checks the limits before it calls setPinned, and a refused change shows a
 * passing line in the head instead. Rising only wraps the rows to let them slide in one after
 * another.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useRef, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated'
import {
  Pin_Stroke2_Corner0_Rounded as Pin,
  Pin_Filled_Corner0_Rounded as Pinned,
} from '@/components/icons/Pin'
import {useIslandPress} from '@/components/island/press'
import {StageHead} from '@/components/island/StageHead'
import {IslandWholeList} from '@/components/island/WholeList'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {MAX_HOME_ROOMS} from '@/lib/home/limits'
import {useLiveShows} from '@/screens/home/live/shows'
import {
  HOME_ROOMS,
  type HomeRoom,
  type HomeRoomKey,
  useHomeRooms,
} from '@/state/home/home-rooms/rooms'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {MarkCircle, useLines} from '../pages/Page'
import {ROOM_MARKS} from './marks'

/**
 * The pinned keys are looked up by the signed-in account's did, which is undefined when nobody is
 * signed in.
 */
export function useIslandRooms() {
  const [pinned, setPinned] = useHomeRooms(useSession().currentAccount?.did)
  return {rooms: HOME_ROOMS, pinned, setPinned}
}

const REFUSED_MS = 3000

/**
 * Built on the hook's own return type, so its result can be spread into RoomsList and a new field
 * reaches both.
 */
interface Props extends ReturnType<typeof useIslandRooms> {
  onOpen: (room: HomeRoomKey) => void
  onBack: () => void
}

/** Every room that Home can carry, and which ones it does. */
export function RoomsList({rooms, pinned, setPinned, onOpen, onBack}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {hairline} = useLines()
  const live = useLiveShows().shows.length
  const liveLine = t`${plural(live, {one: '# person is live now', other: '# people are live now'})}`
  const [refusal, setRefusal] = useState('')
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // Stops a waiting timer when the list goes away, so it does not set state on a list that is
  // gone.
  useEffect(() => () => clearTimeout(timer.current), [])

  // Clearing the old timer first gives a new refusal its full time: refused at 0 and again at 2000
  // ms, the line goes at 5000, not at 3000. The last argument of setTimeout is handed to
  // setRefusal, which empties the line.
  const refuse = (line: string) => {
    haptic('Heavy')
    setRefusal(line)
    clearTimeout(timer.current)
    timer.current = setTimeout(setRefusal, REFUSED_MS, '')
  }
  // Keeps at least one room pinned and lets none be added once MAX_HOME_ROOMS is reached. The
  // words for the upper limit say three outright, here and in the head, so they have to change
  // along with that constant.
  const toggle = (key: HomeRoomKey) => {
    const isPinned = pinned.includes(key)
    if (isPinned && pinned.length === 1) return refuse(t`One room has to stay.`)
    if (!isPinned && pinned.length >= MAX_HOME_ROOMS) {
      return refuse(t`Home has space for three rooms.`)
    }
    haptic(isPinned ? 'Light' : 'Medium')
    // A new room goes to the end and unpinning leaves the others in their order. Both ways make a
    // new array instead of changing the pinned one in place.
    setPinned(isPinned ? pinned.filter(room => room !== key) : [...pinned, key])
    // A change that went through takes an earlier refusal down at once, timer included.
    clearTimeout(timer.current)
    setRefusal('')
  }
  // Rows start 28 ms apart, up to the ninth: index 3 waits 84 ms, and from index 8 on the wait
  // stays at 224. The live room's line gives way to the number of people only when that is above
  // zero.
  return (
    <View style={a.flex_1}>
      <StageHead
        title={t`Rooms`}
        sub={refusal || t`Pin up to three to Home`}
        subTone={refusal ? 'warn' : 'quiet'}
        onBack={onBack}
      />
      <IslandWholeList contentContainerStyle={styles.list}>
        {rooms.map((room, index) => (
          <Rising key={room.key} delay={Math.min(index, 8) * 28}>
            <View style={index > 0 && hairline}>
              <RoomRow
                room={room}
                line={room.key === 'live' && live ? liveLine : t(room.line)}
                pinned={pinned.includes(room.key)}
                onOpen={() => onOpen(room.key)}
                onToggle={() => toggle(room.key)}
              />
            </View>
          </Rising>
        ))}
      </IslandWholeList>
    </View>
  )
}

const RISE = {duration: 300, easing: Easing.out(Easing.cubic)}

/** In a browser a keyframe would take the row out of the list's flow when it ends. */
function Rising({delay, children}: {delay: number; children: ReactNode}) {
  const shown = useSharedValue(0)
  // Runs on mount, and again only if the delay changes, so pinning a room does not replay the
  // entrance.
  useEffect(() => shown.set(withDelay(delay, withTiming(1, RISE))), [shown, delay])
  // Starts 12 points low and unseen; halfway, at 0.5, it is 6 points low and half opaque.
  const rising = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{translateY: 12 * (1 - shown.get())}],
  }))
  return <Animated.View style={rising}>{children}</Animated.View>
}

interface RowProps {
  room: HomeRoom
  line: string
  pinned: boolean
  onOpen: () => void
  onToggle: () => void
}

/**
 * Two press targets side by side, so the switch does not also open the room. The row holds no
 * pinned state: the icon and the switch follow the prop, and a refused toggle leaves them as they
 * were.
 */
function RoomRow({room, line, pinned, onOpen, onToggle}: RowProps) {
  const {listed} = useReading()
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const row = useRow()
  const press = useIslandPress()
  const name = t(room.label)
  const Mark = pinned ? Pinned : Pin
  return (
    <View style={[row, a.align_center]}>
      <Pressable
        testID={`room-${room.key}`}
        accessibilityRole="button"
        accessibilityLabel={listed([name, line])}
        accessibilityHint={t`Shows it on Home`}
        {...press(onOpen)}
        style={({pressed}) => [styles.row, row, a.flex_1, pressed && {opacity: 0.6}]}
      >
        <MarkCircle icon={ROOM_MARKS[room.key]} />
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold]}>
            {name}
          </Text>
          <Text numberOfLines={2} style={[a.text_sm, atoms.text_contrast_medium]}>
            {line}
          </Text>
        </View>
      </Pressable>
      <Pressable
        role="switch"
        aria-checked={pinned}
        accessibilityLabel={t`Pin ${name} to Home`}
        {...press(onToggle)}
        style={({pressed}) => [styles.pin, pressed && {opacity: 0.6}]}
      >
        <Mark
          size="md"
          style={pinned ? {color: palette.primary_500} : atoms.text_contrast_medium}
        />
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  list: {paddingHorizontal: 18, paddingBottom: 24},
  row: {minHeight: 60, alignItems: 'center', gap: 12, paddingVertical: 8},
  pin: {width: 44, height: 44, alignItems: 'center', justifyContent: 'center'},
})
