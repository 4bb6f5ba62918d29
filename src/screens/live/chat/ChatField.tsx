import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, TextInput, View} from 'react-native'
import {createTyped} from '@/base/account-scope'
import {MirvakSendGlyph} from '@/components/icons/MirvakSendGlyph'
import {useAnnounced} from '@/components/kit/announced'
import {readingOf, useReading} from '@/components/kit/reading'
import {Glass} from '@/components/live/Glass'
import {LIVE} from '@/components/live/look'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a, resolveTextStyle, useAlf} from '@/components/theme'
import {LONGEST_LINE} from '@/lib/live/limits'
import {keepsFocus} from '@/platform/keeps-focus'
import type {RoomLines} from '@/state/live/useRoomLines'
import {useHaptics} from '@/state/preferences/useHaptics'

/** Half a comment waits for its author, who may look at the host's profile meanwhile. */
const written = createTyped(() => ({of: '', text: ''}))

interface Props {
  chat: RoomLines
  /** The host lets people write. */
  isOpen: boolean
  isMuted: boolean
}

/** Where one writes, in the foot. It takes the width that is left. */
export function ChatField({chat, isOpen, isMuted}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const isSilenced = isMuted || chat.isSilenced
  const closed = isSilenced ? t`You can’t write here` : !isOpen && t`The chat is closed`
  useAnnounced(closed)
  if (!closed) return <Field chat={chat} />
  return (
    <Glass radius={HEIGHT / 2} style={[row, a.align_center, styles.field]}>
      <Text testID="liveChatClosed" numberOfLines={1} style={styles.closed}>
        {closed}
      </Text>
    </Glass>
  )
}

function Field({chat}: {chat: RoomLines}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const reading = useReading()
  const {fonts} = useAlf()
  const {streamId} = chat
  const textOf = ({of, text}: {of: string; text: string}) => (of === streamId ? text : '')
  const text = written.useValue(textOf)
  const write = (next: string) => written.set({of: streamId, text: next})
  const send = () => {
    // A second tap may come before the field is drawn empty.
    const message = textOf(written.get()).trim()
    if (!message) return
    write('')
    haptic('Light')
    chat.send(message)
  }
  const words = text.trim() ? readingOf(startsRightToLeft(text)) : reading
  return (
    <Glass radius={HEIGHT / 2} style={[reading.row, a.align_center, styles.field]}>
      <TextInput
        testID="liveChatField"
        accessibilityLabel={t`Write a comment`}
        placeholder={t`Comment`}
        placeholderTextColor={LIVE.quiet}
        selectionColor={LIVE.white}
        keyboardAppearance="dark"
        value={text}
        onChangeText={write}
        maxLength={LONGEST_LINE}
        returnKeyType="send"
        submitBehavior="submit"
        onSubmitEditing={send}
        style={[resolveTextStyle(WORDS, fonts, words.rtl), styles.words, words.typed]}
      />
      {!!text.trim() && (
        <Pressable
          {...keepsFocus}
          testID="liveChatSend"
          accessibilityRole="button"
          accessibilityLabel={t`Send`}
          hitSlop={{top: 6, bottom: 6, left: 6, right: 6}}
          onPress={send}
          style={({pressed}) => [
            a.align_center,
            a.justify_center,
            styles.send,
            pressed && {opacity: 0.6},
          ]}
        >
          <View style={reading.mirror}>
            <MirvakSendGlyph size={22} />
          </View>
        </Pressable>
      )}
    </Glass>
  )
}

const HEIGHT = LIVE.CIRCLE
const WORDS = {fontSize: 15, lineHeight: 20}

const styles = StyleSheet.create({
  field: {height: HEIGHT, paddingHorizontal: 14},
  words: {
    flex: 1,
    minWidth: 0,
    height: HEIGHT,
    padding: 0,
    color: LIVE.white,
    // In a browser a field lies under the glass otherwise, and draws a frame of its own.
    position: 'relative',
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  closed: {color: LIVE.quiet, fontSize: 14, lineHeight: 20},
  send: {width: 32, height: 32},
})
