/*
 * Gives the composer's tools one round shape, one tap size and one way to look pressed or
 * disabled. The caller supplies the label, which is what a screen reader says, as the button shows
 * no words of its own.
 */
import type {ReactNode} from 'react'
import {Pressable} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {MIN_TAP} from '@/components/kit/tokens'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  label: string
  /**
   * Wins over `children` when both are given; with neither, the button is blank.
   */
  icon?: IconComponent
  /** In place of the icon. */
  children?: ReactNode
  /**
   * Left out, it counts as enabled. When true, the button fades to 0.35 and `Pressable` holds back
   * `onPress`.
   */
  disabled?: boolean
  onPress: () => void
  testID?: string
}

/** One of the composer's tools, over the keyboard. */
export function ToolbarButton({label, icon: Icon, children, disabled, onPress, testID}: Props) {
  const {palette} = useTheme()
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        a.rounded_full,
        {width: MIN_TAP, height: MIN_TAP, opacity: disabled ? 0.35 : 1},
        pressed && {backgroundColor: palette.contrast_50},
      ]}
    >
      {Icon ? <Icon width={24} fill={palette.primary_600} /> : children}
    </Pressable>
  )
}
