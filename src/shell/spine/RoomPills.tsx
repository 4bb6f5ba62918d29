import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useRef} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {GlassCircle} from '@/components/glass/buttons'
import {DoorMark} from '@/components/glass/DoorMark'
import {GlassEdge, SpineGlass} from '@/components/glass/surfaces'
import {GLASS_LIFT} from '@/components/glass/tokens'
import {ChevronTop_Stroke2_Corner0_Rounded as Up} from '@/components/icons/ChevronTop'
import {useRow} from '@/components/kit/row'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {PressableScale} from '@/components/Link/Press'
import {SPINE} from '@/components/spine/geometry'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'
import {navigate} from '@/state/shell/navigation/ref'
import {routeOf} from '@/state/shell/routes/table'
import {useRoomChrome, useRoomsBarEnabled} from '@/state/studio/rooms/chrome'
import {openSpineStores} from '@/state/studio/rooms/picker'
import {useStudioStores, useVisibleRooms} from '@/state/studio/rooms/stores'
import type {StudioRoom} from '@/state/studio/rooms/table'
import {useRouteOnGlass} from '../bottom-bar/route-in-front'
import {BAR_SPLIT, useBarPlace} from './place'
import {Satellite} from './Satellite'
import {useIsComposing} from './SpineCompose'

/** Above the bar, while a room of the studio is in front: the way back, the rooms, the screen's actions. */
export function RoomPills() {
  const {t} = useLingui()
  const isOn = useRoomsBarEnabled()
  const chrome = useRoomChrome()
  const isComposing = useIsComposing()
  const {x, width, bottom} = useBarPlace()
  const row = useRow()

  let content: ReactNode = null
  // What is typed needs their place.
  if (chrome && !isComposing) {
    content = (
      <View style={[row, a.align_center, a.gap_sm]}>
        <GlassCircle size={SPINE.SAT} label={t`Back`} onPress={chrome.back}>
          <DoorMark face="back" />
        </GlassCircle>
        {isOn && <Rooms />}
        {chrome.actions}
      </View>
    )
  }
  return (
    <Satellite style={[a.absolute, {left: x, width, bottom: bottom + SPINE.PILL_H + BAR_SPLIT}]}>
      {content}
    </Satellite>
  )
}

function Rooms() {
  const shown = useRouteOnGlass(route => route)
  const {canSwitch} = useStudioStores()
  const rooms = useVisibleRooms()
  const scroller = useRef<{scrollTo(to: {x: number}): void}>(null)
  const row = useRow()
  return (
    <ScrollView
      ref={scroller as never}
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={styles.rooms}
      contentContainerStyle={[row, a.gap_sm, styles.room]}
    >
      {rooms.map(room => (
        <RoomPill
          key={room.key}
          room={room}
          isActive={room.route === shown}
          canSwitch={canSwitch}
          onPlaced={x => scroller.current?.scrollTo({x: Math.max(0, x - 40)})}
        />
      ))}
    </ScrollView>
  )
}

interface PillProps {
  room: StudioRoom
  isActive: boolean
  canSwitch: boolean
  /** The active room's place is known: it is to be seen. */
  onPlaced: (x: number) => void
}

function RoomPill({room, isActive, canSwitch, onPlaced}: PillProps) {
  const {t} = useLingui()
  const theme = useTheme()
  const haptic = useHaptics()
  const row = useRow()
  const switches = isActive && canSwitch
  const press = () => {
    if (isActive && !canSwitch) return
    haptic('Light')
    if (isActive) openSpineStores()
    else navigate(room.route as 'OrdersHub')
  }
  const hint = switches ? t`Switch shops` : isActive ? t`You are here` : t`Open this room`
  const ink = theme.atoms.text.color
  return (
    <PressableScale
      testID={`spineRoomPill-${room.key}`}
      targetScale={0.96}
      role="button"
      accessibilityLabel={t(routeOf(room.route)!.title)}
      accessibilityHint={hint}
      aria-selected={isActive}
      onLayout={({nativeEvent}) => isActive && onPlaced(nativeEvent.layout.x)}
      onPress={press}
      onLongPress={switches ? press : undefined}
      style={[styles.pill, theme.name === 'light' ? GLASS_LIFT.light : GLASS_LIFT.dark]}
    >
      <View style={[row, styles.clip]}>
        <SpineGlass intensity={isActive ? 22 : 14} radius={SPINE.SAT / 2} />
        <View style={[a.absolute, a.inset_0, theme.atoms.bg, {opacity: 0.86}]} />
        {isActive && <View style={styles.dot} />}
        <Text
          numberOfLines={1}
          style={[a.text_md, isActive ? a.font_semi_bold : a.font_medium, {color: ink}]}
        >
          {t(routeOf(room.route)!.title)}
        </Text>
        {switches && <Up width={12} fill={ink} />}
      </View>
      <GlassEdge radius={19} />
    </PressableScale>
  )
}

const borderRadius = SPINE.SAT / 2
const styles = StyleSheet.create({
  rooms: {flex: 1, marginVertical: -12},
  room: {paddingVertical: 12},
  pill: {height: SPINE.SAT, borderRadius},
  clip: {
    flex: 1,
    alignItems: 'center',
    gap: 7,
    paddingHorizontal: 16,
    borderRadius,
    overflow: 'hidden',
  },
  dot: {width: 6, height: 6, borderRadius: 3, backgroundColor: SPINE_PRIMARY},
})
