/*
 * Supplies what surrounds the question field: a fade above it, a container that rises with the
 * keyboard, and a round button for the head. The container computes its padding from shared values
 * in an animated style, so it follows the keyboard without a React render for each frame. React
 * state changes only when the keyboard starts to move, to tell the shell whether someone is
 * typing.
 */
import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, useState} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {Button, ButtonIcon} from '@/components/Button/Button'
import type {IconComponent} from '@/components/icons/template'
import {atoms as a, transparentifyColor, useTheme} from '@/components/theme'
import {useKeyboardHandler, useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useMinimalShellMode, useShellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {useMinimalShell} from '@/state/shell/minimal-mode'

/** What scrolls fades out over the field. */
export function Fade() {
  // The fade starts from the ground's own colour at zero opacity, so no other tint shows on the
  // way.
  const {backgroundColor} = useTheme().atoms.bg
  return (
    <LinearGradient
      colors={[transparentifyColor(backgroundColor, 0), backgroundColor]}
      style={styles.fade}
    />
  )
}

/**
 * A top of -20 with a height of 20 puts the fade just above its parent, and touches pass through
 * it to the list.
 */
const styles = StyleSheet.create({
  fade: {position: 'absolute', left: 0, right: 0, top: -20, height: 20, pointerEvents: 'none'},
})

/** Keeps clear of the keyboard, and of the shell's bar where there is none. */
export function Lifted({children}: {children: ReactNode}) {
  const {bottom} = useSafeAreaInsets()
  const {height: keyboard} = useReanimatedKeyboardAnimation()
  const {footerHeight} = useShellLayout()
  const {footerMode} = useMinimalShellMode()
  // The bar would rise with the keyboard, in front of the field.
  const [isTyping, setTyping] = useState(false)
  useMinimalShell(isTyping)
  useKeyboardHandler(
    {
      onStart: ({height}) => {
        'worklet'
        // The handler runs as a worklet, away from the JS thread, so the state setter has to be
        // scheduled there.
        scheduleOnRN(setTyping, height > 0)
      },
    },
    [],
  )
  const lifted = useAnimatedStyle(() => {
    // A `footerMode` of 1 means the bar is gone. At 0.5, a bar of 50 still counts for 25.
    const bar = footerHeight.get() * (1 - footerMode.get())
    // The greatest of the three wins; they are not added, since they cover the same edge. The
    // keyboard's height can come as a negative offset, so -300 with a bottom inset of 34 gives 300
    // + 8 = 308.
    return {paddingBottom: Math.max(Math.abs(keyboard.get()), bar, bottom) + 8}
  })
  return <Animated.View style={[a.flex_1, lifted]}>{children}</Animated.View>
}

interface HeadButtonProps {
  icon: IconComponent
  label: string
  isDisabled?: boolean
  onPress: () => void
}

export const HeadButton = ({icon, label, isDisabled, onPress}: HeadButtonProps) => (
  <Button
    label={label}
    variant="ghost"
    color="secondary"
    size="small"
    shape="round"
    disabled={isDisabled}
    onPress={onPress}
    style={{width: 40, height: 40}}
  >
    <ButtonIcon icon={icon} size="lg" />
  </Button>
)
