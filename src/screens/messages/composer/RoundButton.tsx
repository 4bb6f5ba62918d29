/*
 * Draws a round button of 40 by 40 that shrinks and darkens while it is pressed. The caller
 * supplies the icon as children, so label is all that a screen reader has to go by.
 */
import type {ReactNode} from 'react'
import {Pressable} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  label: string
  /**
   * Stops onPress and is asked before pressed when the colour is chosen, so the grey wins over
   * both blues.
   */
  disabled?: boolean
  onPress: () => void
  testID?: string
  children: ReactNode
}

/** The composer's one action. */
export function RoundButton({label, disabled = false, onPress, testID, children}: Props) {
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
        {
          width: 40,
          height: 40,
          backgroundColor: disabled
            ? palette.contrast_200
            : pressed
              ? palette.primary_600
              : palette.primary_500,
          transform: [{scale: pressed ? 0.88 : 1}],
        },
      ]}
    >
      {children}
    </Pressable>
  )
}
