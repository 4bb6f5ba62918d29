/*
 * Draws a round button with a mark on glass, or on plain white while it is on, and a number at its
 * corner if there is one. A press gives a light haptic before it calls back. The size comes from
 * one constant, shared by the touch area and both grounds.
 */
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'
import {Glass} from './Glass'
import {LIVE} from './look'

interface Props {
  label: string
  hint?: string
  testID?: string
  onPress: () => void
  /** Chosen, or open: white with a dark mark. Give the mark its colour accordingly. */
  isOn?: boolean
  /**
   * Takes no presses, and is drawn at half strength.
   */
  disabled?: boolean
  /** A number at its corner; none while it is 0. */
  badge?: number
  /** The mark, 22 wide. */
  children: ReactNode
}

/**
 * Centres the mark on either ground, and the number in its badge.
 */
const MIDDLE = [a.align_center, a.justify_center]

/** A round button of the room. */
export function CircleButton({
  label,
  hint,
  testID,
  onPress,
  isOn = false,
  disabled,
  badge = 0,
  children,
}: Props) {
  const haptic = useHaptics()
  // The badge is a sibling of the glass, not a child: the glass clips what it holds, and the badge
  // sticks out by 3 at the top and the end.
  const {atEnd, listed} = useReading()
  const size = {width: LIVE.CIRCLE, height: LIVE.CIRCLE}
  return (
    <PressableScale
      targetScale={0.9}
      role="button"
      accessibilityLabel={listed([label, badge])}
      accessibilityHint={hint}
      testID={testID}
      hitSlop={{top: 4, bottom: 4, left: 4, right: 4}}
      disabled={disabled}
      onPress={() => {
        haptic('Light')
        onPress()
      }}
      style={[size, disabled && {opacity: 0.5}]}
    >
      {isOn ? (
        <View style={[size, MIDDLE, styles.on]}>{children}</View>
      ) : (
        <Glass radius={LIVE.CIRCLE / 2} style={[size, MIDDLE]}>
          <View>{children}</View>
        </Glass>
      )}
      {badge > 0 && (
        <View style={[styles.badge, MIDDLE, atEnd(-3)]}>
          <Text allowFontScaling={false} style={styles.number}>
            {badge}
          </Text>
        </View>
      )}
    </PressableScale>
  )
}

/**
 * The least width of the badge equals its height of 18, so one digit sits in a circle and longer
 * numbers stretch it to a pill.
 */
const styles = StyleSheet.create({
  on: {borderRadius: LIVE.CIRCLE / 2, backgroundColor: LIVE.white},
  badge: {
    position: 'absolute',
    top: -3,
    minWidth: 18,
    height: 18,
    borderRadius: 9,
    paddingHorizontal: 5,
    backgroundColor: LIVE.red,
    pointerEvents: 'none',
  },
  number: {color: LIVE.white, fontSize: 11, lineHeight: 14, fontWeight: '700'},
})
