/*
 * Draws the bar at the top of a sheet page: a background, the title in the middle and a round
 * button at one or both ends. SheetCardHead stacks these parts, each placed absolutely, so the bar
 * takes no room in the layout and content can run beneath it. Title, action and way out arrive as
 * props, the tone through context. The tone picks the background: one under which content fades,
 * or one that ends it at a line.
 */
import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {useContext} from 'react'
import {StyleSheet, View} from 'react-native'
import {GlassCircle} from '@/components/glass/buttons'
import {DoorMark} from '@/components/glass/DoorMark'
import {Frost} from '@/components/glass/Frost'
import {TopGround} from '@/components/grounds/grounds'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, transparentifyColor, useIsTextLarge, useTheme} from '@/components/theme'
import {useRTL} from '@/state/language/direction'
import {DUSK_TINT, ToneContext, useSheetInk} from './ink'
import {SHEET} from './metrics'
import type {SheetAction} from './page'

/**
 * The top of the buttons within the head: (68 - 36) / 2 + 2 = 18, two points below the middle. The
 * title has the same top and height, which keeps them level.
 */
const ROOM = (SHEET.HEAD_H - SHEET.CLOSE) / 2 + 2
const BAND = SHEET.HEAD_H - 20
const EDGE = {at: SHEET.HEAD_H - 6, line: StyleSheet.hairlineWidth}

interface WayOutProps {
  onBack?: () => void
  onClose: () => void
}

/** The head of the page on top, over its content. */
export function SheetCardHead({
  title,
  action,
  ...wayOut
}: WayOutProps & {title: string; action: SheetAction | null}) {
  // What lies in a game room is too bright to shine through a head.
  const dusk = useContext(ToneContext) === 'dusk'
  // The order is the stacking: the background first, then the name and the buttons over it. The
  // head itself is `box-none` and its background and name take no touches, so only the buttons
  // stop a touch on its way to the content.
  return (
    <View style={styles.head}>
      {dusk ? <SheetSolidHead edge={EDGE} /> : <SheetTopFall />}
      <SheetName title={title} />
      <SheetWayOut {...wayOut} />
      {action && <SheetActionSeat act={action} />}
    </View>
  )
}

/**
 * Both sides keep 20 + 36 + 12 = 68 points free, with or without an action, so the title stays
 * centred and clear of the buttons. Large text may shrink to 0.6 of its size to fit the one line.
 */
export function SheetName({title}: {title: string}) {
  const {ink} = useSheetInk()
  const isLarge = useIsTextLarge()
  return (
    <View style={styles.name}>
      <Text
        accessibilityRole="header"
        numberOfLines={1}
        maxFontSizeMultiplier={MOST_SCALE}
        adjustsFontSizeToFit={isLarge}
        minimumFontScale={0.6}
        style={[a.text_xl, a.font_bold, a.text_center, {color: ink}]}
      >
        {title}
      </Text>
    </View>
  )
}

/**
 * `left` is the physical side. The way out passes `!rtl` and the action `rtl`, so the two never
 * share a corner and they swap with the reading direction.
 */
const seat = (left: boolean) => [styles.seat, left ? styles.left : styles.right]

/**
 * `onBack` decides the mark, the words and the press together: while it is given, the button does
 * not call `onClose`.
 */
export function SheetWayOut({onBack, onClose}: WayOutProps) {
  const {t} = useLingui()
  const rtl = useRTL()
  return (
    <View style={seat(!rtl)}>
      <GlassCircle
        size={SHEET.CLOSE}
        testID="mirvakSheetWayOut"
        label={onBack ? t`Back` : t`Close`}
        hint={onBack ? t`Goes back to the page before` : t`Closes the sheet`}
        onPress={onBack ?? onClose}
      >
        <DoorMark face={onBack ? 'back' : 'close'} />
      </GlassCircle>
    </View>
  )
}

export function SheetActionSeat({act}: {act: SheetAction}) {
  const {atoms} = useTheme()
  const rtl = useRTL()
  const Icon = act.icon
  return (
    <View style={seat(rtl)}>
      <GlassCircle
        size={SHEET.CLOSE}
        testID={act.testID}
        label={act.label}
        hint={act.hint}
        onPress={act.onPress}
      >
        <Icon size={SHEET.CLOSE_MARK} style={atoms.text} />
      </GlassCircle>
    </View>
  )
}

function Ground() {
  const dusk = useContext(ToneContext) === 'dusk'
  return <TopGround height={BAND} tint={dusk ? DUSK_TINT : undefined} />
}

/** Content that scrolls up fades out under the head. */
export function SheetTopFall() {
  // The fall is 68 + 12 = 80 points high. The ground is solid for 45% of it, 36 points, and then
  // thins out. The blur stops at 60%, 48 points, where the ground is still about 73% strong and
  // covers its edge.
  const {name} = useTheme()
  const {ground} = useSheetInk()
  return (
    <View style={styles.fall}>
      <Frost tint={name === 'light' ? 'light' : 'dark'} intensity={34} style={styles.blur} />
      <LinearGradient
        colors={[ground, ground, transparentifyColor(ground, 0)]}
        locations={[0, 0.45, 1]}
        style={[a.absolute, a.inset_0]}
      />
      <Ground />
    </View>
  )
}

/** Content ends at the head's edge. */
export function SheetSolidHead({edge: {at, line}}: {edge: {at: number; line: number}}) {
  // The line lies inside the box at its lower end: 62 points of ground, then the hairline.
  const {ground, rule} = useSheetInk()
  return (
    <View style={[styles.solid, {height: at + line, backgroundColor: ground}]}>
      <Ground />
      <View style={[styles.solid, {top: at, height: line, backgroundColor: rule}]} />
    </View>
  )
}

const styles = StyleSheet.create({
  head: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: SHEET.HEAD_H,
    zIndex: 1,
    pointerEvents: 'box-none',
  },
  name: {
    position: 'absolute',
    top: ROOM,
    left: SHEET.SIDE + SHEET.CLOSE + 12,
    right: SHEET.SIDE + SHEET.CLOSE + 12,
    height: SHEET.CLOSE,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  seat: {position: 'absolute', top: ROOM},
  left: {left: SHEET.SIDE - 4},
  right: {right: SHEET.SIDE - 4},
  fall: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: SHEET.HEAD_H + 12,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  // No mask lets the blur run out: it ends where the ground above it is still strong.
  blur: {position: 'absolute', top: 0, left: 0, right: 0, height: '60%'},
  solid: {position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none'},
})
