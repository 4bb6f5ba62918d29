import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {RevealContext} from '@/components/assistant/cards/reveal'
import {Pill} from '@/components/assistant/thread/Pill'
import {MirvakVorn} from '@/components/icons/MirvakVorn'
import {circleTint} from '@/components/island/tint'
import {IslandList} from '@/components/island/WholeList'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {withChoice} from '@/lib/assistant/cards/questions'
import {searchIdeas} from '@/lib/assistant/ideas/search-ideas'
import {useHeardAnswer} from '@/screens/assistant/ask/thread/useHeardAnswer'
import {useThreadPlace} from '@/screens/assistant/ask/thread/useThreadPlace'
import {onCardConfirmed} from '@/state/assistant/cards/buyer'
import {useAssistantQuestionAnswers} from '@/state/assistant/cards/question'
import {
  type AssistantRoom,
  getAssistantRoom,
  isRoomBusy,
  noteMade,
  type RoomMessage,
  setRoomMessages,
  useVornRoom,
} from '@/state/assistant/rooms/rooms'
import {retryAssistantTurn, runVornTurn} from '@/state/assistant/rooms/run-turn'
import {useSurfaceHere} from '@/state/assistant/surface/surface'
import type {AskContext} from '@/state/messages/inbox-island/chat-lines'
import {RoomRow} from './RoomRow'
import {useRoomConfirm} from './useRoomConfirm'

const ROOM = 'ask'
const GROWN_BY = 480
const keyOf = ({id}: RoomMessage) => id
const again = () => void retryAssistantTurn(ROOM)

interface Props {
  context?: AskContext | null
  /** Asks what the empty room proposes. It proposes nothing without. */
  onIdea?: (words: string) => void
}

/** The room in which the islands ask, with what the questions are about. */
export function AskVornThread({context = null, onIdea}: Props) {
  const {t} = useLingui()
  const room = useVornRoom(ROOM)
  useSurfaceHere(context && {kind: 'chat', label: context.label})
  useEffect(() => onCardConfirmed(({cards}) => noteMade(ROOM, cards)), [])
  const failText = t`No answer came. Try again?`
  useAssistantQuestionAnswers(label => {
    const {messages} = getAssistantRoom(ROOM)
    const answered = isRoomBusy(ROOM) ? undefined : withChoice(messages, label)
    if (!answered) return
    setRoomMessages(ROOM, answered)
    void runVornTurn({room: ROOM, text: label, intent: 'general', failText})
  })
  // A list that was made for one conversation begins anew with the next.
  return <ThreadInner key={room.number} room={room} context={context} onIdea={onIdea} />
}

interface InnerProps extends Pick<Props, 'onIdea'> {
  room: AssistantRoom
  context: AskContext | null
}

function ThreadInner({room, context, onIdea}: InnerProps) {
  const {messages, sending, answer} = room
  const confirm = useRoomConfirm(ROOM)
  const {frame, list, reveal, toQuestion, onFrame, onContentSizeChange, onScroll, onBeginDrag} =
    useThreadPlace(messages, sending, keyOf)
  const last = messages.at(-1)
  useHeardAnswer(!sending && last?.role === 'vorn' ? {key: last.id, text: last.text} : undefined)
  const asked = messages.findLast(({role}) => role === 'user')?.id
  const [openedWith] = useState(asked)
  // While the island grows with a question, its list keeps still.
  const follow = useEffectEvent(toQuestion)
  useEffect(() => {
    if (!asked || asked === openedWith) return
    const timer = setTimeout(() => follow(), GROWN_BY)
    return () => clearTimeout(timer)
  }, [asked, openedWith])
  return (
    <View ref={frame} style={a.flex_1}>
      <RevealContext value={reveal}>
        <IslandList
          ref={list}
          testID="askVornThread"
          data={messages}
          keyExtractor={keyOf}
          onLayout={event => onFrame(event.nativeEvent.layout.height)}
          onContentSizeChange={onContentSizeChange}
          onBodyScroll={onScroll}
          onBodyDrag={onBeginDrag}
          contentContainerStyle={styles.content}
          ListHeaderComponent={
            <>
              {context && <ContextChip label={context.label} />}
              {!messages.length && <Greeting isAbout={context !== null} onIdea={onIdea} />}
            </>
          }
          renderItem={({item}) => (
            <RoomRow
              message={item}
              live={item.pendingKind && sending ? answer.words : undefined}
              confirm={confirm}
              again={item === last && item.failed === 'again' ? again : undefined}
            />
          )}
        />
      </RevealContext>
    </View>
  )
}

let shows = 0

function Greeting({isAbout, onIdea}: {isAbout: boolean} & Pick<Props, 'onIdea'>) {
  const {t, i18n} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {alignStart, rtl} = useReading()
  const [turn] = useState(() => shows++)
  const ideas = onIdea && !isAbout ? searchIdeas({i18n, now: new Date(), turn}) : []
  return (
    <View style={[a.gap_sm, a.pt_md, alignStart]}>
      <Text style={[a.text_md, a.leading_snug, a.pb_xs, text_contrast_medium]}>
        {isAbout
          ? t`Ask about this: what was agreed, or what to do next.`
          : t`Ask for something, somewhere, or help with your orders.`}
      </Text>
      {ideas.map(idea => (
        <Pill key={idea} label={idea} isRTL={rtl} onPress={() => onIdea?.(idea)} />
      ))}
    </View>
  )
}

function ContextChip({label}: {label: string}) {
  const theme = useTheme()
  const {atoms} = theme
  const {row, selfStart} = useReading()
  return (
    <View style={[row, selfStart, styles.chip, {backgroundColor: circleTint(theme)}]}>
      <MirvakVorn size={12} fill={atoms.text_contrast_medium.color} />
      <Text
        emoji
        numberOfLines={1}
        style={[a.text_xs, a.font_semi_bold, a.flex_shrink, atoms.text_contrast_medium]}
      >
        {label}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  content: {paddingHorizontal: 18, paddingBottom: 18},
  chip: {
    alignItems: 'center',
    gap: 6,
    maxWidth: '100%',
    height: 26,
    paddingHorizontal: 10,
    borderRadius: 13,
    marginTop: 6,
  },
})
