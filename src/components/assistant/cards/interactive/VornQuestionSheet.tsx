import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {Pressable} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {useA11y} from '@/state/device/a11y'
import {VornQuestionCard} from './VornQuestionCard'

interface Props {
  card: AnswerCard
  onLater: () => void
}

const RISE = 16

/** Puts a question in front of the conversation. It can wait. */
export function VornQuestionSheet({card, onLater}: Props) {
  const {t} = useLingui()
  const {reduceMotionEnabled} = useA11y()
  const {atoms} = useTheme()
  const {selfEnd} = useReading()
  const entry = useSharedValue(reduceMotionEnabled ? 1 : 0)
  useEffect(() => entry.set(withTiming(1, {duration: 200})), [entry])
  const entering = useAnimatedStyle(() => ({
    opacity: entry.get(),
    transform: [{translateY: (1 - entry.get()) * RISE}],
  }))
  return (
    <Animated.View style={[a.gap_xs, atoms.bg, entering]}>
      <VornQuestionCard card={card} />
      <Pressable
        role="button"
        accessibilityLabel={t`Later`}
        accessibilityHint={t`The question stays in the conversation`}
        hitSlop={8}
        onPress={onLater}
        style={({pressed}) => [selfEnd, a.px_md, a.py_sm, {opacity: pressed ? 0.5 : 0.45}]}
      >
        <Text style={[a.text_sm, a.font_medium]}>{t`Later`}</Text>
      </Pressable>
    </Animated.View>
  )
}
