import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet} from 'react-native'
import Animated, {useAnimatedStyle, useDerivedValue, withTiming} from 'react-native-reanimated'
import {fromStart} from '@/components/kit/along'
import {useKitRTL} from '@/components/kit/direction'
import type {useStudioHomeTheme} from '@/components/kit/tokens'
import {atoms as a, useTheme} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'

interface Props {
  isOn: boolean
  onToggle: () => void
  home: Pick<ReturnType<typeof useStudioHomeTheme>, 'accentFill' | 'accentText'>
  label: string
  disabled?: boolean
}

const TRACK = {width: 38, height: 22}
const KNOB = 18
const EDGE = (TRACK.height - KNOB) / 2
const WAY = TRACK.width - KNOB - 2 * EDGE

/** Whether a day is open. */
export function DayToggle({isOn, onToggle, home, label, disabled}: Props) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {reduceMotionEnabled} = useA11y()
  const rtl = useKitRTL()
  const place = useDerivedValue(() => {
    const to = fromStart(isOn ? WAY : 0, WAY, rtl)
    return reduceMotionEnabled ? to : withTiming(to, {duration: 160})
  })
  const knob = useAnimatedStyle(() => ({transform: [{translateX: place.get()}]}))
  return (
    <Pressable
      role="switch"
      aria-checked={isOn}
      accessibilityLabel={label}
      accessibilityHint={t`Toggle open or closed`}
      hitSlop={8}
      disabled={disabled}
      onPress={onToggle}
      style={({pressed}) => [
        a.rounded_full,
        styles.track,
        {backgroundColor: isOn ? home.accentFill : palette.contrast_300},
        pressed && {opacity: 0.85},
      ]}
    >
      <Animated.View
        style={[
          a.rounded_full,
          styles.knob,
          {backgroundColor: isOn ? home.accentText : '#FFFFFF'},
          knob,
        ]}
      />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  track: {...TRACK, padding: EDGE},
  knob: {width: KNOB, height: KNOB},
})
