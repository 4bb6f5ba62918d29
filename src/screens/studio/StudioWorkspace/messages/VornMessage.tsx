/*
 * Draws one message of the studio's chat, as a bubble for the user and as open text with steps and
 * cards for the assistant. While an answer streams, its words come from the live store and its
 * steps from liveSteps; afterwards both are read from the message itself. Cards are drawn by the
 * renderCards that is handed in, so this code knows only whether a card reports a success. A way
 * to try again shows whenever again is given.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {memo, type ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {QUIET, type Store} from '@/base/store'
import {VornMarkdown} from '@/components/assistant/markdown/VornMarkdown'
import {RADIUS, TYPE, themeColors, VORN} from '@/components/assistant/tokens'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {AskMirvakMark} from '@/components/star/AskMirvakMark'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import type {ChatMessage, TurnStep} from '@/state/studio/chat/message'
import {usePulse} from './motion'
import {VornTurnSteps, VornTurnStepsCollapsed} from './steps'

export type RenderCards = (cards: readonly AnswerCard[]) => ReactNode

interface Props {
  message: ChatMessage
  renderCards: RenderCards
  /** No word of the answer has come yet. */
  isThinking?: boolean
  isStreaming?: boolean
  /** The words so far, and what is done for them. */
  live?: Store<string>
  liveSteps?: readonly TurnStep[]
  /** Asks once more, where no answer came. */
  again?: () => void
}

/**
 * memo compares the props by identity, so renderCards, liveSteps and again have to stay the same
 * between renders, or every message is drawn anew. The words of a running answer arrive through a
 * store, and so need no new props.
 */
export const VornMessage = memo(function VornMessage(props: Props) {
  return props.message.role === 'user' ? (
    <UserMessage message={props.message} />
  ) : (
    <AssistantMessage {...props} />
  )
})

/**
 * Either the pictures or the text may be missing. The gap between them is added only when both are
 * there, so a bubble with pictures alone has even padding. A note beneath tells the user when
 * hiddenContext went along, without showing what it held.
 */
export function UserMessage({message}: {message: ChatMessage}) {
  const {t} = useLingui()
  const theme = useTheme()
  const colors = themeColors(theme)
  const {row, alignEnd, selfEnd} = useReading()
  const {text, images = [], hiddenContext} = message
  // Nearly clear black or white rather than a solid colour, so the bubble tints whatever
  // background it lies on.
  const fill = theme.name === 'light' ? 'rgba(0,0,0,0.04)' : 'rgba(255,255,255,0.06)'
  return (
    <View style={alignEnd}>
      <View style={[styles.bubble, {backgroundColor: fill}]}>
        {images.length > 0 && (
          <View style={[row, a.flex_wrap, a.gap_sm, !!text && {marginBottom: 8}]}>
            {images.map(image => (
              <Image
                key={image}
                accessibilityIgnoresInvertColors
                source={image}
                contentFit="cover"
                style={[styles.image, {backgroundColor: colors.elevated}]}
              />
            ))}
          </View>
        )}
        {!!text && (
          <Text
            emoji
            selectable
            style={[
              styles.words,
              {color: colors.text},
              startsRightToLeft(text) ? a.text_right : a.text_left,
            ]}
          >
            {text}
          </Text>
        )}
      </View>
      {!!hiddenContext && (
        <Text style={[TYPE.micro, selfEnd, {marginTop: 4, color: colors.subtle}]}>
          {t`What you were looking at was sent, too`}
        </Text>
      )}
    </View>
  )
}

const isSuccess = ({type}: AnswerCard) => type === 'action-success'

function AssistantMessage({message, renderCards, isThinking, isStreaming, ...more}: Props) {
  const {t} = useLingui()
  const {selfStart} = useReading()
  const {live, liveSteps = [], again} = more
  // A hook has to run on every render, so QUIET is read when there is no live store.
  const words = (live ?? QUIET).useValue()
  const {cards = [], steps = []} = message
  // The live words count only while streaming. After that, or without a store, the message's own
  // text is shown, and a message without text gives ''.
  const text = isStreaming && live ? words : (message.text ?? '')
  // Cards that report a success go last, whatever their place in the answer: a success followed by
  // a product is drawn as product, then success. Within each group the order is kept.
  const done = cards.filter(isSuccess)
  const others = cards.filter(card => !isSuccess(card))
  return (
    <View style={a.gap_md}>
      {isStreaming && <VornTurnSteps steps={liveSteps} />}
      {!isStreaming && <VornTurnStepsCollapsed steps={steps} />}
      {!!text && <VornMarkdown text={text} />}
      {isStreaming && !!text && <StreamingCursor />}
      {isThinking && !text && <ThinkingShimmer />}
      {others.length > 0 && <View>{renderCards(others)}</View>}
      {done.length > 0 && <View>{renderCards(done)}</View>}
      {again && (
        <View style={selfStart}>
          <Button label={t`Try again`} color="secondary" size="small" onPress={again}>
            <ButtonText>{t`Try again`}</ButtonText>
          </Button>
        </View>
      )}
    </View>
  )
}

/**
 * Stands under the text while words are still coming. Before the first word there is nothing to
 * follow, so it isn't drawn then.
 */
function StreamingCursor() {
  const light = usePulse(1, 0.2, 500)
  const blinking = useAnimatedStyle(() => ({opacity: light.get()}))
  return (
    <Animated.View aria-hidden style={[useReading().selfStart, blinking]}>
      <Text style={styles.cursor}>▌</Text>
    </Animated.View>
  )
}

const BREATH_MS = 1100

/**
 * Holds the place of the answer until its first word and gives way as soon as there is text. Its
 * status role lets screen readers announce that the assistant is at work.
 */
function ThinkingShimmer() {
  const {t} = useLingui()
  const {subtle} = themeColors(useTheme())
  const {row, selfStart} = useReading()
  const pulse = usePulse(0.45, 1, BREATH_MS)
  // The scale moves far less than the opacity: at a pulse of 0.45 it is 0.978, at 1 it is 1.
  const breathing = useAnimatedStyle(() => ({
    opacity: pulse.get(),
    transform: [{scale: 0.96 + 0.04 * pulse.get()}],
  }))
  return (
    <Animated.View role="status" style={[row, selfStart, a.align_center, a.gap_sm, breathing]}>
      <AskMirvakMark size={22} thinking />
      <Text style={[a.text_md, {color: subtle}]}>{t`Thinking…`}</Text>
    </Animated.View>
  )
}

/**
 * The bubble's maxWidth leaves at least 18% of the width free, so that even a long question is set
 * apart from the answers, which have no such limit.
 */
const styles = StyleSheet.create({
  bubble: {
    maxWidth: '82%',
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: RADIUS.lg,
    borderCurve: 'continuous',
  },
  image: {width: 140, height: 140, borderRadius: RADIUS.sm},
  words: {fontSize: 15, lineHeight: 22, fontWeight: '400'},
  cursor: {fontSize: 15, lineHeight: 18, fontWeight: '700', color: VORN.accent},
})
