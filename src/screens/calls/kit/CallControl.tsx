/*
 * Draws one round button with a label below it, either as a plain action or as a switch. Passing
 * `isLit` decides which: with it, Toggled draws the circle and fades between two colourings of the
 * icon; without it, the circle gets a fixed fill chosen by the tone. Both ways end in Drawn, which
 * paints the icon. The switch keeps no state that a press changes, so the parent has to answer
 * `onPress` with a new `isLit`.
 */
import {type ComponentType, useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import type {GlyphComponent} from '@/components/icons/brand'
import type {IconComponent} from '@/components/icons/template'
import {PressableScale} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'
import {CALL, CALL_TEXT} from './look'

/**
 * The keys are also the values that the `tone` prop allows, so an entry added here widens Props as
 * well. A switch doesn't look at its tone.
 */
const FILL = {end: CALL.red, accept: CALL.green, plain: CALL.idle}

type Mark = IconComponent | GlyphComponent

/** Icons are coloured by `fill`, glyphs by `color`. */
function Drawn({mark, color}: {mark: Mark; color: string}) {
  // The cast gives both kinds of drawing one prop type, so the same colour can be passed under
  // both names.
  const Drawing = mark as ComponentType<{size: number; color: string; fill: string}>
  return <Drawing size={28} color={color} fill={color} />
}

interface Props {
  icon: Mark
  label: string
  /** What a screen reader says in place of the label. */
  name?: string
  tone?: keyof typeof FILL
  /** Of a control that is on or off. */
  isLit?: boolean
  /** The handset lies down to end a call. */
  isTurned?: boolean
  disabled?: boolean
  size?: number
  testID?: string
  onPress: () => void
}

/** One round control, with its word under it. */
export function CallControl({
  icon,
  label,
  name = label,
  tone = 'plain',
  isLit,
  isTurned = false,
  disabled = false,
  size = CALL.CONTROL,
  testID,
  onPress,
}: Props) {
  const haptic = useHaptics()
  // False and undefined differ here: false is a switch that is off, undefined is no switch at all.
  // Passing false for a plain button would change its role and how it is drawn.
  const isToggle = isLit !== undefined
  const round = [styles.round, {width: size, height: size, borderRadius: size / 2}]
  return (
    <PressableScale
      targetScale={0.93}
      role={isToggle ? 'switch' : 'button'}
      aria-checked={isLit}
      accessibilityLabel={name}
      aria-disabled={disabled}
      disabled={disabled}
      testID={testID}
      onPress={() => {
        haptic('Light')
        onPress()
      }}
      style={[styles.control, disabled && {opacity: 0.4}]}
    >
      {isToggle ? (
        <Toggled isLit={isLit} icon={icon} style={round} />
      ) : (
        <View style={[round, {backgroundColor: FILL[tone]}]}>
          <View style={isTurned && styles.turned}>
            <Drawn mark={icon} color={CALL.white} />
          </View>
        </View>
      )}
      <Text numberOfLines={1} maxFontSizeMultiplier={1.2} style={styles.label}>
        {label}
      </Text>
    </PressableScale>
  )
}

/**
 * One value from 0 to 1 drives the ground and both icons, so they stay in step. The icon's own
 * colour is never animated: a white and a dark copy lie on each other and swap by opacity, so at
 * 0.25 the white one stands at 0.75 and the dark one at 0.25.
 */
function Toggled({isLit, icon, style}: {isLit: boolean; icon: Mark; style: object}) {
  // Begins at the present state, so a control that mounts lit is lit at once, without a fade.
  const lit = useSharedValue(isLit ? 1 : 0)
  useEffect(() => lit.set(withTiming(isLit ? 1 : 0, {duration: 160})), [isLit, lit])
  const ground = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(lit.get(), [0, 1], [CALL.idle, CALL.white]),
  }))
  const white = useAnimatedStyle(() => ({opacity: 1 - lit.get()}))
  // The dark copy is placed absolutely and takes no room, so the white one alone sets the layout
  // and both stay centred in the circle.
  const ink = useAnimatedStyle(() => ({opacity: lit.get()}))
  return (
    <Animated.View style={[style, ground]}>
      <Animated.View style={white}>
        <Drawn mark={icon} color={CALL.white} />
      </Animated.View>
      <Animated.View style={[a.absolute, ink]}>
        <Drawn mark={icon} color={CALL.ink} />
      </Animated.View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  control: {minWidth: 72, alignItems: 'center', gap: 8},
  round: {alignItems: 'center', justifyContent: 'center'},
  turned: {transform: [{rotate: '135deg'}]},
  label: {
    fontSize: 12,
    lineHeight: 16,
    fontWeight: '600',
    textAlign: 'center',
    color: CALL.white,
    ...CALL_TEXT.shadow,
  },
})
