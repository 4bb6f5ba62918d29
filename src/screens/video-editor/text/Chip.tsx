/*
 * Draws a pressable tile that shows its selected state both by colour and to a screen reader. A
 * press gives a light haptic and then calls onPress, so the handler passed in needs no haptic of
 * its own.
 */
import type {ReactNode} from 'react'
import {Pressable, StyleSheet} from 'react-native'
import {atoms as a} from '@/components/theme'
import {C, S} from '@/lib/video-editor/constants'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props {
  label: string
  isActive: boolean
  onPress: () => void
  children: ReactNode
}

/** One of several looks of a text. */
export function Chip({label, isActive, onPress, children}: Props) {
  const haptics = useHaptics()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      aria-selected={isActive}
      onPress={() => {
        haptics('Light')
        onPress()
      }}
      style={({pressed}) => [
        styles.chip,
        isActive && {backgroundColor: C.bgInput, borderColor: C.accentBlue},
        pressed && {opacity: 0.8},
      ]}
    >
      {children}
    </Pressable>
  )
}

/**
 * The border keeps its width and is only transparent while inactive, so a chip doesn't change size
 * when it is chosen.
 */
const styles = StyleSheet.create({
  chip: {
    ...a.align_center,
    ...a.justify_center,
    minWidth: 52,
    height: 52,
    gap: 2,
    paddingHorizontal: S.md,
    borderRadius: S.md,
    borderWidth: 1.5,
    borderColor: 'transparent',
    backgroundColor: C.bgElevated,
  },
})
