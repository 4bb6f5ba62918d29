/*
 * Lets the owner write a message and send it, with the text held by channel in a store outside the
 * component, so it outlives the field. A send first notes in that store what is being tried, then
 * makes the request, and clears the entry only after success. When it fails, the text and the note
 * both stay, and sending the same words again repeats the same message with the same `seen`.
 * `once` gives the busy state that locks the field and the button.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, TextInput, View} from 'react-native'
import {createTyped} from '@/base/account-scope'
import {attempt} from '@/base/attempt'
import {useOnce} from '@/base/useOnce'
import {MirvakSendGlyph} from '@/components/icons/MirvakSendGlyph'
import {readingOf, useReading} from '@/components/kit/reading'
import {MIN_TAP, RADIUS} from '@/components/kit/tokens'
import {Loader} from '@/components/Loader/Loader'
import {startsRightToLeft} from '@/components/RichText/direction'
import * as Toast from '@/components/Toast'
import {ACCENT_RAMP, atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {keepTyped} from '@/state/kept-typed'
import {useSureSendBroadcastMessageMutation} from '@/state/messages/queries/channels'
import {useHaptics} from '@/state/preferences/useHaptics'

/**
 * `text` is kept just as typed, with its spaces, while `tried.text` is trimmed. Comparisons
 * between them therefore trim `text` first.
 */
interface Message {
  text: string
  /** What was sent last and has no answer yet. The same text is still the same message. */
  tried?: {text: string; seen?: string}
}

/** By channel. A text stays here until it has been sent. */
const written = createTyped<{[channelId: string]: Message | undefined}>(() => ({}))
// A text of nothing but spaces is not worth keeping, even if a `tried` stands beside it.
keepTyped('channels', written, {isWorthKeeping: ({text}) => !!text.trim()})

/**
 * With lines of 21 and a padding of 11 above and below, five lines take 5 × 21 + 22 = 127. The
 * field stops growing within the sixth line and scrolls from there.
 */
const TALLEST = 132

interface Props {
  channelId: string
  /** The newest message that is shown. */
  seen?: string
  onSent: () => void
}

/** Where the owner of a channel writes. */
export function MessageField({channelId, seen, onSent}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {fonts} = useAlf()
  const reading = useReading()
  const playHaptic = useHaptics()
  const {isBusy, once} = useOnce()
  const {mutateAsync} = useSureSendBroadcastMessageMutation(channelId)
  // A channel nobody has written in yet has no entry and reads as an empty text with nothing
  // tried.
  const {text, tried} = written.useValue(all => all[channelId]) ?? {text: ''}
  useEnableKeyboardController(true)
  // Without an argument it sets the channel's entry to undefined, which drops the text and what
  // was tried together.
  const write = (message?: Message) => written.set(all => ({...all, [channelId]: message}))
  // False while busy, but the button then keeps its accent colour and shows the loader; it turns
  // grey only when there is nothing to send.
  const canSend = !!text.trim() && !isBusy
  const send = () =>
    once(async () => {
      playHaptic('Light')
      const words = text.trim()
      // Say "Hello" went out with `seen` "7" and got no answer, and "8" has come since. Sending
      // "Hello" again still carries "7", as `tried` is taken over whole. Changed words make a new
      // message with the current `seen`.
      const message = tried?.text === words ? tried : {text: words, seen}
      // Noted before the request goes out: were it noted afterwards, a lost answer would leave
      // nothing to recognise the second try by.
      write({text, tried: message})
      await attempt(async () => {
        // A failure here skips the clearing and `onSent`, so the words stay in the field.
        await mutateAsync({channelId, ...message})
        // Somebody may write the next one already.
        const isSent = written.get()[channelId]?.text.trim() === words
        if (isSent) write()
        onSent()
      }, Toast.showError)
    })
  // The field runs in the direction of what is typed. While it is blank it follows the app's own,
  // so the placeholder stands on the usual side.
  const typed = text.trim() ? readingOf(startsRightToLeft(text)) : reading
  return (
    <View
      style={[
        reading.row,
        a.align_end,
        atoms.bg_contrast_50,
        {borderRadius: RADIUS.bar, minHeight: MIN_TAP},
      ]}
    >
      <TextInput
        testID="channelMessage"
        multiline
        accessibilityLabel={t`Write to your channel`}
        placeholder={t`Write to your channel`}
        placeholderTextColor={atoms.text_contrast_medium.color}
        value={text}
        editable={!isBusy}
        onChangeText={typed =>
          write({text: typed, tried: typed.trim() === tried?.text ? tried : undefined})
        }
        style={[
          a.flex_1,
          a.px_lg,
          resolveTextStyle({fontSize: 15, lineHeight: 21}, fonts, typed.rtl),
          atoms.text,
          typed.typed,
          {paddingVertical: 11, maxHeight: TALLEST, outlineWidth: 0, outlineStyle: 'solid'},
        ]}
      />
      <Pressable
        testID="sendMessage"
        role="button"
        accessibilityLabel={t`Send`}
        disabled={!canSend}
        hitSlop={6}
        onPress={send}
        style={({pressed}) => [
          a.align_center,
          a.justify_center,
          a.rounded_full,
          {width: 36, height: 36, margin: 4, opacity: pressed ? 0.7 : 1},
          {backgroundColor: canSend || isBusy ? ACCENT_RAMP.primary_600 : palette.contrast_200},
          reading.mirror,
        ]}
      >
        {isBusy ? (
          <Loader size="sm" fill={palette.white} />
        ) : (
          <MirvakSendGlyph size={20} color={palette.white} />
        )}
      </Pressable>
    </View>
  )
}
