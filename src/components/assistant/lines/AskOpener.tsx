/*
 * Shows the opening line of an assistant page word by word and reports when it has landed. The
 * tool and the session choose the line, which is split at its spaces; each word then runs its own
 * delayed animation, while a timer in the parent works out when the last one ends. Words and timer
 * share no signal, only the constants below, so a change to the movement has to reach landingMs as
 * well.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect} from 'react'
import {View} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated'
import {useStable} from '@/base/useStable'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'
import {openerLine} from './openers'

const WORD_DELAY_MS = 55
const WORD_MS = 420
const WORD_RISE = 14
const RISE = 18
const EASE = Easing.out(Easing.cubic)

/** When the last word of a line has come to rest. */
const landingMs = (words: number) => Math.max(0, words - 1) * WORD_DELAY_MS + WORD_MS

interface Props {
  tool: string
  session?: string
  onLanded?: () => void
  color?: string
  testID?: string
}

/** The words with which a page of the assistant opens. They rise into place one after the other. */
export function AskOpener({tool, session, onLanded, color, testID}: Props) {
  const {i18n} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const {reduceMotionEnabled: isStill} = useA11y()
  const line = openerLine(i18n, tool, session)
  const words = line.split(' ').filter(Boolean)
  const landed = useStable(onLanded)
  const count = words.length
  // Another line or another motion setting clears the running timer first, so that no landing is
  // told for words that have gone.
  useEffect(() => {
    if (isStill) return landed()
    // "Where are we going?" has four words: the last one waits 3 × 55 ms and moves for 420, so the
    // landing comes after 585 ms.
    const timer = setTimeout(landed, landingMs(count))
    return () => clearTimeout(timer)
  }, [line, count, isStill, landed])
  return (
    <View
      accessible
      role="heading"
      accessibilityLabel={line}
      accessibilityHint=""
      testID={testID}
      style={[row, a.flex_wrap]}
    >
      {words.map((word, at) => (
        <Word
          key={`${line}:${at}`}
          text={at < count - 1 ? `${word} ` : word}
          delay={at * WORD_DELAY_MS}
          isStill={isStill}
          color={color ?? atoms.text.color}
        />
      ))}
    </View>
  )
}

interface WordProps {
  text: string
  delay: number
  isStill: boolean
  color: string
}

function Word({text, delay, isStill, color}: WordProps) {
  // The key in AskOpener contains the line, so a new line mounts new words, and these begin at 0
  // again instead of standing there already.
  const at = useSharedValue(isStill ? 1 : 0)
  useEffect(() => {
    // The third word has a delay of 110 ms and so sets out while the first is still rising.
    at.set(isStill ? 1 : withDelay(delay, withTiming(1, {duration: WORD_MS, easing: EASE})))
  }, [at, delay, isStill])
  const rising = useAnimatedStyle(() => ({
    opacity: at.get(),
    transform: [{translateY: WORD_RISE * (1 - at.get())}, {scale: 0.985 + 0.015 * at.get()}],
  }))
  return (
    <Animated.View style={rising}>
      <Text style={[a.text_3xl, a.font_bold, a.leading_tight, {color}]}>{text}</Text>
    </Animated.View>
  )
}

/** Rises into view with `go`, and sinks away without. Nothing in the app does so by now. */
export function AskRise({go, children}: {go: boolean; children?: ReactNode}) {
  const {reduceMotionEnabled: isStill} = useA11y()
  // Starts where `go` already stands, so children mounted with it true are there without a rise.
  // Under reduced motion they show even while it is false.
  const at = useSharedValue(isStill || go ? 1 : 0)
  useEffect(() => {
    at.set(isStill ? 1 : withTiming(go ? 1 : 0, {duration: WORD_MS, easing: EASE}))
  }, [at, go, isStill])
  const rising = useAnimatedStyle(() => ({
    opacity: at.get(),
    transform: [{translateY: RISE * (1 - at.get())}],
  }))
  return <Animated.View style={rising}>{children}</Animated.View>
}
