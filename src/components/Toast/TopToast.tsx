import {type Ref, useEffect, useImperativeHandle, useRef, useState} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {
  Easing,
  useAnimatedProps,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import Svg, {Circle, Path} from 'react-native-svg'
import {scheduleOnRN} from 'react-native-worklets'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'

export interface TopToastHandle {
  open: () => void
  close: () => void
}

interface Props {
  ref?: Ref<TopToastHandle>
  message: string
  visibleDuration?: number
}

const out = (duration: number) => ({duration, easing: Easing.out(Easing.cubic)})

/** A banner that drops in from the top and ticks itself off. */
export function TopToast({ref, message, visibleDuration}: Props) {
  const {atoms} = useTheme()
  const {row, paddingStart, paddingEnd} = useReading()
  const insets = useSafeAreaInsets()
  const [isOpen, setOpen] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const offset = useSharedValue(0)
  const opacity = useSharedValue(0)
  const tick = useSharedValue(0)

  const close = () => {
    clearTimeout(timer.current)
    opacity.set(
      withTiming(0, out(400), finished => {
        if (finished) scheduleOnRN(setOpen, false)
      }),
    )
  }
  const open = () => {
    clearTimeout(timer.current)
    setOpen(true)
    tick.set(0)
    opacity.set(0)
    opacity.set(
      withTiming(1, out(100), finished => {
        if (finished) tick.set(withTiming(1, out(420)))
      }),
    )
    offset.set(0)
    offset.set(withTiming(insets.top + 10, out(500)))
    timer.current = setTimeout(close, visibleDuration || 5000)
  }
  useImperativeHandle(ref, () => ({open, close}))
  useEffect(() => () => clearTimeout(timer.current), [])

  const dropped = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{translateY: offset.get()}],
  }))
  if (!isOpen) return null
  return (
    <Animated.View
      accessibilityLiveRegion="polite"
      style={[
        styles.banner,
        row,
        paddingStart(12),
        paddingEnd(18),
        atoms.bg_contrast_50,
        atoms.shadow_sm,
        dropped,
      ]}
    >
      <CheckMark drawn={tick} />
      <Text style={[a.text_md, a.font_medium, a.flex_shrink]}>{message}</Text>
    </Animated.View>
  )
}

const AnimatedPath = Animated.createAnimatedComponent(Path)
/** The length of the tick below. */
const TICK = 15

function CheckMark({drawn}: {drawn: ReturnType<typeof useSharedValue<number>>}) {
  const {palette} = useTheme()
  const drawing = useAnimatedProps(() => ({strokeDashoffset: TICK * (1 - drawn.get())}))
  return (
    <Svg width={24} height={24} viewBox="0 0 24 24">
      <Circle cx={12} cy={12} r={11} fill={palette.positive_600} />
      <AnimatedPath
        animatedProps={drawing}
        d="M7 12.4l3.4 3.4L17 9"
        fill="none"
        stroke={palette.contrast_25}
        strokeWidth={2}
        strokeLinecap="round"
        strokeLinejoin="round"
        strokeDasharray={TICK}
      />
    </Svg>
  )
}

const styles = StyleSheet.create({
  banner: {
    position: 'absolute',
    top: 0,
    alignSelf: 'center',
    maxWidth: '90%',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 10,
    borderRadius: 24,
  },
})
