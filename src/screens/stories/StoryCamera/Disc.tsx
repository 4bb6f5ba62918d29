import type {ReactNode} from 'react'
import {Pressable, StyleSheet} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {MIN_TAP} from '@/components/kit/tokens'
import {atoms as a} from '@/components/theme'

/** Under white signs over any picture, and over black. */
export const GLASS = 'rgba(38, 40, 45, 0.72)'

interface Props {
  label: string
  hint?: string
  icon?: IconComponent
  /** Beside the icon, or in its place. */
  children?: ReactNode
  tint?: string
  opacity?: number
  disabled?: boolean
  hitSlop?: number
  testID?: string
  onPress: () => void
}

/** A round tool over a picture. */
export function Disc({
  label,
  hint,
  icon: Icon,
  children,
  tint = GLASS,
  opacity = 1,
  disabled = false,
  hitSlop,
  testID,
  onPress,
}: Props) {
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      disabled={disabled}
      hitSlop={hitSlop}
      onPress={onPress}
      style={({pressed}) => [
        styles.disc,
        {backgroundColor: tint},
        pressed && {transform: [{scale: 0.92}]},
        disabled && {opacity: 0.4},
      ]}
    >
      {Icon && <Icon width={22} fill="#FFFFFF" style={{opacity}} />}
      {children}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  disc: {
    width: MIN_TAP,
    height: MIN_TAP,
    borderRadius: MIN_TAP / 2,
    ...a.align_center,
    ...a.justify_center,
  },
})
