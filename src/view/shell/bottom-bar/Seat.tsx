/*
 * Holds the parts of one seat, from the pressable outside to the drawing within. Seat takes the
 * press, tells accessibility its state and lays the badge over its children. Those children are a
 * SeatFace, or an OverWatch that stacks two faces and blends them by a shared weight.
 */
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {PressableScale} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useRTL} from '@/state/language/direction'
import type {SeatBadge} from '@/state/shell/badges/orders-seat'
import {styles} from './styles'

interface Props {
  testID: string
  label: string
  hint?: string
  selected: boolean
  /**
   * Without a badge, or with an empty numUnread and no hasNew, the seat shows no mark.
   */
  badge?: SeatBadge
  onPress: () => void
  children: ReactNode
}

/** One seat of the bar. A count wins over the dot. */
export function Seat({testID, label, hint = '', selected, badge, onPress, children}: Props) {
  const rtl = useRTL()
  return (
    <PressableScale
      testID={testID}
      targetScale={0.8}
      role="tab"
      accessibilityLabel={label}
      accessibilityHint={hint}
      accessibilityState={{selected}}
      aria-selected={selected}
      onPress={onPress}
      style={styles.ctrl}
    >
      {children}
      {badge?.numUnread ? (
        <View style={[styles.notificationCount, rtl ? styles.countRTL : styles.countLTR]}>
          <Text allowFontScaling={false} style={styles.notificationCountLabel}>
            {badge.numUnread}
          </Text>
        </View>
      ) : (
        badge?.hasNew && <View style={[styles.hasNewBadge, rtl ? styles.newRTL : styles.newLTR]} />
      )}
    </PressableScale>
  )
}

interface FaceProps {
  icon: ReactNode
  label: string
  color: string
  selected: boolean
}

/**
 * The label keeps to one line and ignores the system's font size, since the bar's height does not
 * grow with its text.
 */
export const SeatFace = ({icon, label, color, selected}: FaceProps) => (
  <>
    <View style={styles.ctrlIcon}>{icon}</View>
    <Text
      numberOfLines={1}
      allowFontScaling={false}
      style={[styles.label, selected ? a.font_semi_bold : a.font_medium, {color}]}
    >
      {label}
    </Text>
  </>
)

interface OverWatchProps {
  /** How much of the Watch page's look the bar has. */
  weight: SharedValue<number>
  /**
   * This drawing stays in the layout and gives the seat its size; the other is stretched over it,
   * so both need the same shape to line up.
   */
  themed: ReactNode
  watch: ReactNode
}

/** Fades from the theme's drawing to the one for the black bar. */
export function OverWatch({weight, themed, watch}: OverWatchProps) {
  // The two opacities add up to 1: a weight of 0.25 shows this drawing at 0.75 and the other at
  // 0.25.
  const out = useAnimatedStyle(() => ({opacity: 1 - weight.get()}))
  // Both drawings stay mounted at any weight, so the upper one is hidden from accessibility, or
  // the label would be there twice.
  const into = useAnimatedStyle(() => ({opacity: weight.get()}))
  return (
    <View>
      <Animated.View style={out}>{themed}</Animated.View>
      <Animated.View aria-hidden style={[StyleSheet.absoluteFill, into]}>
        {watch}
      </Animated.View>
    </View>
  )
}
