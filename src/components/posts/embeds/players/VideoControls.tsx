/*
 * Holds small pieces laid over a video: a round button, and a label for the time left. Both sit 6
 * above the lower edge, and a style from the caller can place them along it. The label takes
 * seconds, turns them into a clock text, and draws nothing when there is no text.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {
  type Insets,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native'
import {HITSLOP_30} from '@/components/kit/hitslop'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {minuteClock} from '@/lib/strings/clock'

interface ControlButtonProps {
  onPress: () => void
  children: ReactNode
  label: string
  accessibilityHint: string
  /** Less towards a neighbour, which a phone would take the touch from. */
  hitSlop?: Insets
  /** Its place along the lower edge. */
  style?: StyleProp<ViewStyle>
}

/** A small round button on a video. */
export function ControlButton({
  onPress,
  children,
  label,
  accessibilityHint,
  hitSlop,
  style,
}: ControlButtonProps) {
  // The outer view carries the look and the place, and the pressable fills it. The caller's
  // hitSlop is spread over the default and replaces only the sides it names: {left: 5} leaves the
  // other three as they were.
  return (
    <View style={[styles.button, style]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={label}
        accessibilityHint={accessibilityHint}
        hitSlop={{...HITSLOP_30, ...hitSlop}}
        onPress={event => {
          // Keeps a press on the button from also counting as a press on what holds it.
          event.stopPropagation()
          onPress()
        }}
        style={styles.press}
      >
        {children}
      </Pressable>
    </View>
  )
}

/** Minutes and seconds, without hours; nothing while the time is not known. */
export function timeText(time: number): string | undefined {
  // Only NaN counts as unknown; 0 is a real time and gets a text.
  return Number.isNaN(time) ? undefined : minuteClock(time)
}

export function TimeIndicator({time, style}: {time: number; style?: StyleProp<ViewStyle>}) {
  const {t} = useLingui()
  const {atStart} = useReading()
  const text = timeText(time)
  const seconds = time || 0
  // Stands after the hooks, which have to run in the same order on every render.
  if (!text) return null
  return (
    <View
      accessible
      accessibilityLabel={t`Time left: ${plural(seconds, {one: '# second', other: '# seconds'})}`}
      accessibilityHint=""
      style={[styles.time, atStart(6), style]}
    >
      <Text allowFontScaling={false} style={styles.digits}>
        {text}
      </Text>
    </View>
  )
}

const GROUND = 'rgba(0, 0, 0, 0.5)'

/**
 * Digits of equal width keep the time label from shifting as it counts down, and without pointer
 * events it lets touches through to the video. The button's radius of 999 is far more than half
 * its height, so its ends are fully round.
 */
const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    bottom: 6,
    minWidth: 21,
    minHeight: 21,
    padding: 4,
    borderRadius: 999,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: GROUND,
  },
  press: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  time: {
    position: 'absolute',
    bottom: 6,
    minHeight: 21,
    justifyContent: 'center',
    paddingHorizontal: 6,
    paddingVertical: 3,
    borderRadius: 6,
    backgroundColor: GROUND,
    pointerEvents: 'none',
  },
  digits: {
    color: '#FFFFFF',
    fontSize: 12,
    lineHeight: 15,
    fontWeight: '600',
    fontVariant: ['tabular-nums'],
  },
})
