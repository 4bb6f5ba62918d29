import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect} from 'react'
import {Pressable, View} from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {Mic_Stroke2_Corner0_Rounded as Mic} from '@/components/icons/Mic'
import {atoms as a, useTheme} from '@/components/theme'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {setAskListening, useAskComposer} from '@/state/assistant/ask/composer'
import type {Talk} from '@/state/assistant/talk/talk'
import {useA11y} from '@/state/device/a11y'
import {useAskVoice} from './useAskVoice'

/** Speaks in place of typing. Words in the field take the room of its buttons. */
export function AskVoice({talk, isStill}: {talk: Talk; isStill: boolean}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {draft, listening} = useAskComposer()
  useAskVoice(talk, !isStill)
  const {color} = atoms.text_contrast_high
  const listen = (mode: 'dictate' | 'talk') => {
    dismissKeyboard()
    setAskListening(mode)
  }
  if (listening) {
    return (
      <Seat
        testID="askListening"
        label={t`Stop listening`}
        onPress={() => setAskListening(null)}
        ground={palette.primary_50}
      >
        <Wave isMoving color={palette.primary_500} />
      </Seat>
    )
  }
  if (draft.trim()) return null
  return (
    <>
      <Seat testID="askDictate" label={t`Dictate`} onPress={() => listen('dictate')}>
        <Mic size="md" style={{color}} />
      </Seat>
      <Seat testID="askTalk" label={t`Talk to Mirvak`} onPress={() => listen('talk')}>
        <Wave color={color} />
      </Seat>
    </>
  )
}

interface SeatProps {
  testID: string
  label: string
  onPress: () => void
  ground?: string
  children: ReactNode
}

const Seat = ({testID, label, onPress, ground, children}: SeatProps) => (
  <Pressable
    testID={testID}
    accessibilityRole="button"
    accessibilityLabel={label}
    onPress={onPress}
    style={({pressed}) => [
      a.align_center,
      a.justify_center,
      a.rounded_full,
      {width: 40, height: 40, backgroundColor: ground},
      !!ground && {marginHorizontal: 4},
      pressed && {opacity: 0.6},
    ]}
  >
    {children}
  </Pressable>
)

const BARS = [8, 16, 11, 5]

/** A voice. */
const Wave = ({color, isMoving = false}: {color: string; isMoving?: boolean}) => (
  <View aria-hidden style={[a.flex_row, a.align_center, {gap: 2.5, height: 20}]}>
    {BARS.map((height, at) => (
      <Bar key={height} height={height} delay={at * 90} color={color} isMoving={isMoving} />
    ))}
  </View>
)

interface BarProps {
  height: number
  delay: number
  color: string
  isMoving: boolean
}

function Bar({height, delay, color, isMoving}: BarProps) {
  const {reduceMotionEnabled} = useA11y()
  const scale = useSharedValue(1)
  useEffect(() => {
    if (!isMoving || reduceMotionEnabled) return scale.set(1)
    const there = {duration: 260 + delay}
    scale.set(withRepeat(withSequence(withTiming(0.45, there), withTiming(1.1, there)), -1, true))
  }, [scale, delay, isMoving, reduceMotionEnabled])
  const moving = useAnimatedStyle(() => ({transform: [{scaleY: scale.get()}]}))
  return (
    <Animated.View
      style={[{width: 1.9, height, borderRadius: 1, backgroundColor: color}, moving]}
    />
  )
}
