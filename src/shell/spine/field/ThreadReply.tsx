/*
 * Draws the two parts of the bar through which an open thread is answered: the words that invite
 * to write, and the seat that sends. Both take slices of the reply state as props and keep no
 * state of their own; a press only hands 'reply' or 'send' to threadReplyAction. The words vanish
 * while an answer is being composed, whereas the send seat is drawn for as long as its parent
 * mounts it.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {readingOf} from '@/components/kit/reading'
import {SPINE} from '@/components/spine/geometry'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {type ThreadReply, threadReplyAction} from '@/state/posts/handoffs/thread-reply'
import {SendSeat} from './SendSeat'

interface WordsProps {
  reply: Pick<ThreadReply, 'composing'>
  muted: string
  isRTL: boolean
}

/** Invites to answer the open thread. */
export function ThreadReplyWords({reply, muted, isRTL}: WordsProps) {
  const {t} = useLingui()
  // The hook above has to run on every render, so this way out stands after it.
  if (reply.composing) return null
  return (
    <Pressable
      testID="threadReplyTo"
      accessibilityRole="button"
      accessibilityLabel={t`Write a reply`}
      accessibilityHint={t`Opens a field under the thread`}
      onPress={() => threadReplyAction('reply')}
      style={({pressed}) => [
        a.flex_1,
        a.align_center,
        readingOf(isRTL).row,
        {height: SPINE.PILL_H},
        pressed && {opacity: 0.6},
      ]}
    >
      <Text numberOfLines={1} style={{fontSize: SPINE.SENTENCE_SIZE, color: muted}}>
        {t`Write a reply`}
      </Text>
    </Pressable>
  )
}

/** Sends the answer that is being written. */
export function ThreadReplyEnd({reply}: {reply: Pick<ThreadReply, 'canSend' | 'sending'>}) {
  const {t} = useLingui()
  return (
    <SendSeat
      testID="threadReplySend"
      label={t`Send the reply`}
      hint={t`Adds it to the thread`}
      disabled={!reply.canSend}
      sending={reply.sending}
      onPress={() => threadReplyAction('send')}
    />
  )
}
