import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet} from 'react-native'
import Animated, {interpolate, useAnimatedStyle} from 'react-native-reanimated'
import type {BackdropProps} from '@/components/BottomSheet/BottomSheet'

/** Darkens what lies behind a sheet as far as the sheet is up. A tap on it closes the sheet. */
export function createCustomBackdrop(onClose?: () => void) {
  // biome-ignore lint/correctness/noComponentHookFactories: made once a sheet, and kept by it
  return function CustomBackdrop({animatedIndex, style}: BackdropProps) {
    const {t} = useLingui()
    const shade = useAnimatedStyle(() => ({
      opacity: interpolate(animatedIndex.get(), [-1, 0], [0, 0.5], 'clamp'),
    }))
    return (
      <Animated.View style={[style, styles.black, shade]}>
        <Pressable
          accessibilityLabel={t`Close`}
          accessibilityHint=""
          onAccessibilityEscape={onClose}
          onPress={onClose}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
    )
  }
}

const styles = StyleSheet.create({black: {backgroundColor: '#000'}})
