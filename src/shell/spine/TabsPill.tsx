import {type ReactNode, useEffect} from 'react'
import {StyleSheet, View, type ViewStyle} from 'react-native'
import Animated, {
  type AnimatedStyle,
  interpolate,
  makeMutable,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated'
import {useSame} from '@/base/same'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {SPINE} from '@/components/spine/geometry'
import {Text} from '@/components/Text/Text'
import {along} from '@/components/tab-strip/line'
import {atoms as a, useAlf, useTextScale} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'
import {useHaptics} from '@/state/preferences/useHaptics'
import {InkPair} from './InkPair'
import {seatRoom} from './seat-room'

export interface TabSeat {
  key: string
  label: string
  onPress: () => void
  onLongPress?: () => void
  icon: (selected: boolean, color: string) => ReactNode
  /** Stands at the icon's upper end: a badge. */
  extra?: ReactNode
  /** What the badge says to who doesn't see it. */
  unread?: string
}

/** The colour of the open seat, and of the others. */
export interface SeatInk {
  on: string
  off: string
}

interface Props {
  seats: readonly TabSeat[]
  active: string
  width: number
  /** Behind the seat that is open. */
  wash: string
  ink: SeatInk
  /** The seats' names stand below their icons. */
  labelled?: boolean
  /** Only its open seat is to be seen, and none can be pressed. */
  isFolded?: boolean
  /** From 0 to 1, how far the pill is drawn together into a circle around its open seat. */
  folded?: SharedValue<number>
  /** Over a page whose own ink shows by this weight. */
  over?: {weight: SharedValue<number>; ink: SeatInk}
}

const NOT = makeMutable(0)
const PAD = 4
const GLIDE = {stiffness: 380, damping: 32, mass: 0.8}
/** From an icon's place over its name to the middle. */
const ICON_DROP = 6

/** A seat for each tab. The wash glides to the one that is open. */
export function TabsPill(props: Props) {
  const {seats, active, width, wash, ink, labelled, isFolded, folded = NOT, over} = props
  const reading = useReading()
  const {reduceMotionEnabled} = useA11y()
  const {fonts} = useAlf()
  const {size, widths, starts} = useSame(
    seatRoom(
      seats.map(({label}) => (labelled ? label : '')),
      width - 2 * PAD,
      useTextScale(),
    ),
  )
  const open = seats.findIndex(({key}) => key === active)
  const at = useSharedValue(open)
  useEffect(() => {
    if (open >= 0) at.set(reduceMotionEnabled ? open : withSpring(open, GLIDE))
  }, [at, open, reduceMotionEnabled])

  const way = reading.sign
  const drop = labelled ? ICON_DROP : 0
  const weight = over?.weight ?? NOT
  const row = useAnimatedStyle(() => {
    const middle = PAD + along(starts, at.get()) + along(widths, at.get()) / 2
    return {transform: [{translateX: way * folded.get() * (SPINE.PILL_H / 2 - middle)}]}
  })
  const glide = useAnimatedStyle(() => ({
    opacity: interpolate(folded.get(), [0, 0.6], [1, 0], 'clamp'),
    width: along(widths, at.get()),
    transform: [{translateX: way * along(starts, at.get())}],
  }))
  const goes = useAnimatedStyle(() => ({
    opacity: interpolate(folded.get(), [0, 0.5], [1, 0], 'clamp'),
  }))
  const base = useAnimatedStyle(() => ({opacity: 1 - weight.get()}))
  const watch = useAnimatedStyle(() => ({opacity: weight.get()}))
  // The reader's own size is in it already.
  const fontSize = size / fonts.scaleMultiplier
  // The same for as long as it can be: a press draws two seats anew, and not all of them.
  const look = {ink, labelled, isFolded, folded, over, fontSize, drop, goes, base, watch}

  return (
    <Animated.View
      role="tablist"
      style={[styles.row, reading.row, reading.atStart(0), {width}, row]}
    >
      {open >= 0 && (
        <Animated.View
          style={[styles.wash, reading.atStart(PAD), {backgroundColor: wash}, glide]}
        />
      )}
      {seats.map((seat, index) => (
        <Seat
          key={seat.key}
          seat={seat}
          width={widths[index]!}
          selected={seat.key === active}
          look={look}
        />
      ))}
    </Animated.View>
  )
}

type Moving = AnimatedStyle<ViewStyle>

interface SeatProps {
  seat: TabSeat
  width: number
  selected: boolean
  look: Pick<Props, 'ink' | 'labelled' | 'isFolded' | 'over'> & {
    folded: SharedValue<number>
    fontSize: number
    /** How far the open seat's icon sinks as the pill folds. */
    drop: number
    /** What goes as the pill folds. */
    goes: Moving
    base: Moving
    watch: Moving
  }
}

function Seat({seat, width, selected, look}: SeatProps) {
  const haptic = useHaptics()
  const {key, label, onPress, onLongPress, icon, extra, unread} = seat
  const {ink, labelled, isFolded, folded, over, fontSize, drop, goes, base, watch} = look
  // A style that a view loses leaves its last values there: these follow the choice themselves.
  const place = useAnimatedStyle(() => ({
    opacity: selected ? 1 : interpolate(folded.get(), [0, 0.5], [1, 0], 'clamp'),
  }))
  const sinks = useAnimatedStyle(() => ({
    transform: [{translateY: selected ? drop * folded.get() : 0}],
  }))
  const face = ({on, off}: SeatInk) => {
    const color = selected ? on : off
    return (
      <>
        <Animated.View style={[a.align_center, sinks]}>{icon(selected, color)}</Animated.View>
        {labelled && (
          <Animated.View style={[styles.name, goes]}>
            <Text
              numberOfLines={1}
              adjustsFontSizeToFit
              minimumFontScale={0.75}
              allowFontScaling={false}
              style={[styles.label, selected ? a.font_semi_bold : a.font_medium, {color, fontSize}]}
            >
              {label}
            </Text>
          </Animated.View>
        )}
      </>
    )
  }
  return (
    <Animated.View style={[{width}, place]}>
      <PressableScale
        testID={`${labelled ? 'v1Seat' : 'pillTab'}-${key}`}
        targetScale={0.88}
        role="tab"
        focusable={!isFolded}
        accessibilityLabel={label}
        accessibilityHint=""
        accessibilityValue={labelled && unread ? {text: unread} : undefined}
        aria-selected={selected}
        onPress={() => {
          haptic('Light')
          onPress()
        }}
        onLongPress={onLongPress}
        style={styles.seat}
      >
        {over ? (
          <InkPair base={base} watch={watch} render={face} inkBase={ink} inkWatch={over.ink} />
        ) : (
          <View>{face(ink)}</View>
        )}
        {extra && <Animated.View style={[styles.extra, goes]}>{extra}</Animated.View>}
      </PressableScale>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  row: {position: 'absolute', top: 0, height: SPINE.PILL_H, paddingHorizontal: PAD},
  wash: {position: 'absolute', top: PAD, bottom: PAD, borderRadius: SPINE.PILL_H / 2 - PAD},
  // The ring of the keyboard's focus lies inside: the pill clips.
  seat: {
    flex: 1,
    justifyContent: 'center',
    borderRadius: SPINE.PILL_H / 2,
    outlineOffset: -PAD,
  },
  extra: {position: 'absolute', top: 3, left: 0, right: 0, pointerEvents: 'none'},
  name: {marginHorizontal: -3},
  label: {lineHeight: 1.2, letterSpacing: -0.2, textAlign: 'center'},
})
