import {LinearGradient} from 'expo-linear-gradient'
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {SHEET, SheetButton, useSheetInk} from '@/components/MirvakSheet'
import {atoms as a, transparentifyColor} from '@/components/theme'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'

interface Props {
  /** Which third of the way the question belongs to, and how much of that is behind. */
  part: 0 | 1 | 2
  partDone: number
  label: string
  disabled?: boolean
  onPress: () => void
}

/** How far one has come, and the way on. It stands over the question and rides on the keyboard. */
export function WizardFoot({part, partDone, label, disabled, onPress}: Props) {
  const {ground} = useSheetInk()
  const {row} = useReading()
  const {bottom} = useSafeAreaInsets()
  const {height: keyboard} = useReanimatedKeyboardAnimation()
  const riding = useAnimatedStyle(() => ({
    transform: [{translateY: Math.min(0, keyboard.get() + bottom)}],
  }))
  return (
    <Animated.View
      pointerEvents="box-none"
      style={[styles.foot, {paddingBottom: Math.max(bottom, 16)}, riding]}
    >
      <LinearGradient
        colors={[transparentifyColor(ground, 0), ground]}
        locations={[0, 0.22]}
        style={[a.absolute, a.inset_0, a.pointer_events_none]}
      />
      <View style={[row, styles.tracks]}>
        {[0, 1, 2].map(track => (
          <PartTrack key={track} done={track < part ? 1 : track > part ? 0 : partDone} />
        ))}
      </View>
      <SheetButton
        tone="strong"
        testID="wizardNext"
        label={label}
        disabled={disabled}
        onPress={onPress}
      />
    </Animated.View>
  )
}

/** One third of the way. `done` goes from 0 to 1. */
export function PartTrack({done}: {done: number}) {
  const {ink, rule} = useSheetInk()
  const {selfStart} = useReading()
  const width = useSharedValue(done)
  useEffect(() => {
    width.set(withTiming(done, {duration: 320}))
  }, [done, width])
  const filled = useAnimatedStyle(() => ({width: `${width.get() * 100}%`}))
  return (
    <View style={[styles.track, {backgroundColor: rule}]}>
      <Animated.View style={[styles.fill, selfStart, {backgroundColor: ink}, filled]} />
    </View>
  )
}

const styles = StyleSheet.create({
  foot: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingTop: 20,
    gap: 14,
  },
  tracks: {paddingHorizontal: SHEET.SIDE, gap: 6, pointerEvents: 'none'},
  track: {flex: 1, height: 4, borderRadius: 2, overflow: 'hidden'},
  fill: {height: 4, borderRadius: 2},
})
