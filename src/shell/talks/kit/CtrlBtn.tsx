/*
 * Draws a round button with an icon, a label below and, above 0, a number at its corner. It keeps
 * no state: whether it is open, disabled or counted comes from its props, and a press gives a
 * light haptic before the caller's action runs.
 */
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props {
  onPress: () => void
  icon: ReactNode
  bg: string
  /** A number at its corner; none while it is 0. */
  badge?: number
  /**
   * Drawn below the circle in at most two lines, and read out together with the badge's number.
   */
  label: string
  testID?: string
  /**
   * Takes the press away and dims the control to the same 0.8 as a finger on it does.
   */
  disabled?: boolean
  /** Of one that opens something above it: whether that is open. */
  isOpen?: boolean
}

/** A round control of the room, with its name under it. */
export function CtrlBtn({onPress, icon, bg, badge = 0, label, testID, disabled, isOpen}: Props) {
  const {atoms} = useTheme()
  const {atEnd, listed} = useReading()
  const haptic = useHaptics()
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={listed([label, badge])}
      aria-expanded={isOpen}
      disabled={disabled}
      hitSlop={6}
      onPress={() => {
        haptic('Light')
        onPress()
      }}
      style={({pressed}) => [
        a.align_center,
        styles.control,
        (pressed || disabled) && {opacity: 0.8},
      ]}
    >
      <View style={[a.align_center, a.justify_center, styles.round, {backgroundColor: bg}]}>
        {icon}
        {badge > 0 && (
          <View style={[a.align_center, a.justify_center, styles.badge, atEnd(-4)]}>
            <Text allowFontScaling={false} style={styles.number}>
              {badge}
            </Text>
          </View>
        )}
      </View>
      <Text numberOfLines={2} style={[styles.label, atoms.text_contrast_medium]}>
        {label}
      </Text>
    </Pressable>
  )
}

/**
 * Controls in one row share its width evenly, up to 84 each. The badge is at least as wide as it
 * is high, so one digit sits in a circle, and a longer number stretches it into a pill.
 */
const styles = StyleSheet.create({
  control: {flex: 1, gap: 6, maxWidth: 84},
  round: {width: 52, height: 52, borderRadius: 26},
  badge: {
    position: 'absolute',
    top: -4,
    minWidth: 18,
    height: 18,
    borderRadius: 9,
    paddingHorizontal: 4,
    backgroundColor: '#E5484D',
  },
  number: {color: '#FFFFFF', fontSize: 10, lineHeight: 13, fontWeight: '700'},
  label: {fontSize: 10, lineHeight: 13, fontWeight: '600', textAlign: 'center'},
})
