/*
 * Shows the assistant's conversation for the islands as a scrolling list, headed by the chat it is
 * about and, while it is empty, by a greeting. The messages live in the shared room 'ask', not in
 * the component, so the outer part reads the room and ties confirmed cards to it, while the inner
 * part holds what belongs to one conversation on screen. Retrying and confirming work on that same
 * room.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import {onCardConfirmed} from '@/components/assistant/cards/buyer/flow'
import {RevealContext} from '@/components/assistant/cards/reveal'
import {MirvakVorn} from '@/components/icons/MirvakVorn'
import {IslandList} from '@/components/island/WholeList'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {useThreadPlace} from '@/screens/Ask/thread/useThreadPlace'
import {noteMade, type RoomMessage, useVornRoom, type VornRoom} from '@/state/ai/rooms/rooms'
import {retryVornTurn} from '@/state/ai/rooms/run-turn'
import {useSurfaceHere} from '@/state/ai/surface/surface'
import type {AskContext} from '@/state/shell/inbox-island/chat-lines'
import {RoomRow} from './RoomRow'
import {useRoomConfirm} from './useRoomConfirm'

const ROOM = 'ask'
const keyOf = ({id}: RoomMessage) => id
const again = () => void retryVornTurn(ROOM)

/** The room in which the islands ask, with the conversation that the questions are about. */
export function AskVornThread({context = null}: {context?: AskContext | null}) {
  const room = useVornRoom(ROOM)
  // Without a conversation this passes null, so no chat is named as the surface.
  useSurfaceHere(context && {kind: 'chat', label: context.label})
  // Cards confirmed while the thread is mounted are noted in the room. What onCardConfirmed
  // returns becomes the effect's cleanup, and as ROOM is fixed, one subscription lasts for the
  // whole mount.
  useEffect(
    () => onCardConfirmed(({cards}) => noteMade(ROOM, cards as unknown as AnswerCard[])),
    [],
  )
  // A list that was made for one conversation begins anew with the next.
  return <ThreadInner key={room.number} room={room} context={context} />
}

/**
 * Everything the hooks here remember is lost when the key above changes, so whatever must outlive
 * a conversation belongs in the room.
 */
function ThreadInner({room, context}: {room: VornRoom; context: AskContext | null}) {
  // The words of the coming answer are kept beside the messages. A row gets them only if its
  // message is pending and the room is still sending; other rows show their own message.
  const {messages, sending, answer} = room
  const confirm = useRoomConfirm(ROOM)
  // The frame, the list and the scroll handlers below all have to be wired to this one object,
  // since it follows the position through them.
  const place = useThreadPlace(messages, sending, keyOf)
  // A retry is given the room and no message, so it is offered on this row alone, and only when it
  // failed with 'again'.
  const last = messages.at(-1)
  return (
    <View ref={place.frame} style={a.flex_1}>
      <RevealContext value={place.reveal}>
        <IslandList
          ref={place.list}
          testID="askVornThread"
          data={messages}
          keyExtractor={keyOf}
          onLayout={event => place.onFrame(event.nativeEvent.layout.height)}
          onContentSizeChange={place.onContentSizeChange}
          onBodyScroll={place.onScroll}
          onBodyDrag={place.onBeginDrag}
          contentContainerStyle={styles.content}
          ListHeaderComponent={
            <>
              {context && <ContextChip label={context.label} />}
              {!messages.length && <Greeting isAbout={context !== null} />}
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

function Greeting({isAbout}: {isAbout: boolean}) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  return (
    <Text style={[a.text_md, a.leading_snug, a.pt_md, text_contrast_medium]}>
      {isAbout
        ? t`Ask about this conversation: what was agreed, or what to answer.`
        : t`Ask for a thing, a place, or help with your orders.`}
    </Text>
  )
}

/**
 * A long label is cut to one line: the text may shrink, and the chip is never wider than its
 * parent.
 */
function ContextChip({label}: {label: string}) {
  const {atoms} = useTheme()
  const {row, selfStart} = useReading()
  return (
    <View style={[row, selfStart, styles.chip, atoms.bg_contrast_50]}>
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
    ...{alignItems: 'center', gap: 6, maxWidth: '100%'},
    ...{height: 26, paddingHorizontal: 10, borderRadius: 13, marginTop: 6},
  },
})
