import type {ReactNode, Ref} from 'react'
import {StyleSheet, View, type ViewInstance} from 'react-native'
import Animated, {FadeIn, FadeInDown, FadeOut, LinearTransition} from 'react-native-reanimated'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {KitDirection} from '@/components/kit/direction'
import {type Reading, readingOf} from '@/components/kit/reading'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {AskMirvakMark} from '@/components/star/AskMirvakMark'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {plainOf} from '@/lib/assistant/markdown/spans'
import {LINE_H} from '@/state/home/explore/word-flight'
import {renderVornCards} from '../cards/render'
import {Pill} from './Pill'
import {useCardConfirm} from './useCardConfirm'

const ENTER = FadeInDown.duration(220)

/** The user's words stand at the reading end. */
const mine = ({selfEnd}: Reading) => [selfEnd, styles.bubble]

interface Words {
  text: string
  isRTL: boolean
}

/** What the user has said. */
export function Sent({text, isRTL}: Words) {
  const {bg_contrast_25} = useTheme().atoms
  const reading = readingOf(isRTL)
  return (
    <Animated.View entering={ENTER} style={[mine(reading), bg_contrast_25]}>
      <Text emoji selectable style={[styles.words, reading.textStart]}>
        {text}
      </Text>
    </Animated.View>
  )
}

interface SearchedProps extends Words {
  /** Around the words, to measure where they stand. */
  wordsRef?: Ref<ViewInstance>
  /** The words are still on their way here. */
  waiting: boolean
}

/** What the user has searched for. */
export function Searched({text, isRTL, wordsRef, waiting}: SearchedProps) {
  const {bg_contrast_25, text_contrast_medium} = useTheme().atoms
  const reading = readingOf(isRTL)
  return (
    <View style={[mine(reading), reading.row, a.align_center, a.gap_sm, bg_contrast_25]}>
      <View style={styles.glass}>
        {!waiting && (
          <Animated.View entering={FadeIn.duration(240)}>
            <Glass size="sm" width={16} height={16} style={text_contrast_medium} />
          </Animated.View>
        )}
      </View>
      <View ref={wordsRef} collapsable={false} style={a.flex_shrink}>
        <Text numberOfLines={2} style={[styles.words, reading.textStart, waiting && styles.gone]}>
          {text}
        </Text>
      </View>
    </View>
  )
}

interface QuestionProps extends Words {
  /** Its answer is on its way. */
  waiting: boolean
  textRef?: Ref<ViewInstance>
  hidden?: boolean
  /** As small as on a tab. */
  tabSize?: boolean
}

/** A question to the assistant, beside its mark. */
export function Question(props: QuestionProps) {
  const {text, waiting, isRTL, textRef, hidden = false, tabSize = false} = props
  const {row, textStart} = readingOf(isRTL)
  return (
    <View style={[row, a.align_center, a.gap_sm]}>
      <AskMirvakMark size={tabSize ? 17 : 24} thinking={waiting} />
      <View ref={textRef} collapsable={false} style={[a.flex_shrink, hidden && styles.gone]}>
        <Text
          numberOfLines={2}
          style={[
            styles.question,
            textStart,
            tabSize && styles.questionTab,
            waiting && styles.waiting,
          ]}
        >
          {text}
        </Text>
      </View>
    </View>
  )
}

interface MessageProps extends Words {
  role: string
  cards?: readonly AnswerCard[]
}

/** One turn of a small conversation. */
export function Message({role, text, cards, isRTL}: MessageProps) {
  const confirm = useCardConfirm()
  if (role === 'user') return <Sent text={text} isRTL={isRTL} />
  return (
    <Animated.View entering={ENTER} style={a.gap_sm}>
      {!!text && (
        <Text selectable style={[styles.words, readingOf(isRTL).textStart]}>
          {plainOf(text)}
        </Text>
      )}
      {!!cards?.length && <View>{renderVornCards(cards, confirm)}</View>}
    </Animated.View>
  )
}

/** Pills that go on beyond the edge. */
export const Row = ({isRTL, children}: {isRTL: boolean; children?: ReactNode}) => (
  <KitDirection rtl={isRTL}>
    <DraggableScrollView contentContainerStyle={a.gap_sm}>{children}</DraggableScrollView>
  </KitDirection>
)

interface ChipProps {
  place: {label: string}
  onPress: () => void
  isRTL?: boolean
}

/** A place to choose. */
export const Chip = ({place, onPress, isRTL}: ChipProps) => (
  <Animated.View
    entering={FadeIn.duration(160)}
    exiting={FadeOut.duration(120)}
    layout={LinearTransition.duration(220)}
  >
    <Pill label={place.label} onPress={onPress} isRTL={isRTL} />
  </Animated.View>
)

const styles = StyleSheet.create({
  bubble: {borderRadius: 18, maxWidth: '86%', paddingHorizontal: 16, paddingVertical: 8},
  words: {fontSize: 15, lineHeight: 21},
  glass: {width: 16, height: 16},
  question: {fontSize: 28, lineHeight: LINE_H, fontWeight: '700'},
  questionTab: {fontSize: 17, lineHeight: 22, fontWeight: '600'},
  waiting: {opacity: 0.6},
  gone: {opacity: 0},
})
