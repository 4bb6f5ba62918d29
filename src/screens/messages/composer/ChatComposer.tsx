/*
 * Holds the words and the attachment of the next message, keeps both in the conversation's draft
 * and hands them to `api` for sending. Typing runs through `change`, which sets the ref, the state
 * and the draft together, so `send` can read the newest words without waiting for a render.
 * Sending empties the field first and puts the words back if the message was not sent. The same
 * corner of the row holds either the microphone or "Send", and refs with a short time window keep
 * a double tap from hitting the one that has just taken the other's place.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {TextInput, type TextInputInstance, View} from 'react-native'
import {graphemeLength} from '@/atproto/rich-text/graphemes'
import {MirvakSendGlyph} from '@/components/icons/MirvakSendGlyph'
import {FIELD_H} from '@/components/island/measures'
import {readingOf, useReading} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import {isFileThere} from '@/platform/files'
import {useIsPicking} from '@/platform/picking'
import type {Staged} from '@/state/messages/drafts'
import {useDraftAgain, useMessageDraft} from '@/state/messages/MessageDrafts'
import {useRecordingOf} from '@/state/messages/voice/recording'
import {VoiceMessageInput} from '../voice/VoiceMessageInput'
import {AttachMenu} from './AttachMenu'
import type {ComposerApi} from './api'
import {FloatingCard} from './FloatingCard'
import {MessageInputEmbed} from './MessageInputEmbed'
import {useExtractEmbedFromFacets} from './quoted-post'
import {ReplyPreviewBanner} from './ReplyPreviewBanner'
import {RoundButton} from './RoundButton'
import {StagedPreview} from './StagedPreview'

/**
 * A single line with its padding fills `FIELD_H` exactly. The row around the field has a padding
 * of 5, so the field's own paddings are 5 smaller and its heights 10 smaller: 22 + 2 × (PAD − 5) =
 * FIELD_H − 10.
 */
const LINE = 22
const PAD = (FIELD_H - LINE) / 2
/** Five lines; then it scrolls. */
const TALLEST = 5 * LINE + 2 * PAD
/**
 * How long after a send a further tap still counts as part of the same gesture.
 */
const DOUBLE_TAP_MS = 500

/** How much a text is over its length. A text of few letters needs no counting. */
const surplusOf = (text: string, most: number) =>
  text.length > most ? Math.max(0, graphemeLength(text) - most) : 0

/** What was picked for the next message. It waits with its words. */
function useStaged(kept: Staged | undefined, keep: (change: {staged?: Staged}) => void) {
  // Starts from the draft and is on its own afterwards: a later `kept` does not change it.
  const [staged, setStaged] = useState(kept)
  // For changes made by the reader: shown and written to the draft. The bare `setStaged`, given
  // out as third, only shows, for what comes from the draft already.
  const change = (next?: Staged) => {
    setStaged(next)
    keep({staged: next})
  }
  // The phone clears away files that it was lent, as it likes.
  const dropIfLost = useEffectEvent(async () => {
    const uri = kept?.params.uri
    // If the check itself fails, the file counts as being there, so an attachment is dropped only
    // on a clear no. A place has no `uri` and is not checked.
    if (uri && !(await isFileThere(uri).catch(() => true))) change()
  })
  // Once, on mounting. `void` matters: an effect must not return a promise, as React takes what it
  // returns for a cleanup.
  useEffect(() => void dropIfLost(), [])
  return [staged, change, setStaged] as const
}

/** Where one writes, at the foot of every conversation. */
export function ChatComposer({api, placeholder}: {api: ComposerApi; placeholder?: string}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {fonts} = useAlf()
  const reading = useReading()
  const {draft, keep} = useMessageDraft(api.convoId)
  const [text, setText] = useState(draft.text)
  const [staged, setStaged, showStaged] = useStaged(draft.staged, keep)
  const field = useRef<TextInputInstance>(null)
  // Runs ahead of `text`, which a function keeps as it was when rendered. `send` needs the current
  // words both at the tap and after its wait.
  const latest = useRef(text)
  // Uses the bare setters and not `change`, so a draft that comes in from outside is shown without
  // being written back.
  useDraftAgain(api.convoId, now => {
    latest.current = now.text
    setText(now.text)
    showStaged(now.staged)
  })
  const {replyingTo, embedUri, sendDisabled} = api
  useExtractEmbedFromFacets(text, api.setEmbed)
  // Only the id is watched: choosing another message to answer focuses the field, while a mere
  // redraw or the end of the reply leaves the focus alone.
  const answered = replyingTo?.id
  useEffect(() => {
    if (answered) field.current?.focus()
  }, [answered])

  const change = (words: string) => {
    latest.current = words
    setText(words)
    keep({text: words})
  }
  // Counted in whole characters as one sees them. With a limit of 5, a family emoji of 8 code
  // units passes the quick check on `length`, is counted as 1 and gives 0. A text whose `length`
  // fits can't have more graphemes than that.
  const surplus = surplusOf(text, api.maxLength)
  const hasContent = !!text.trim() || !!staged || !!embedUri
  // The recording takes the whole row.
  const [voice] = useState(() => ({}))
  // `voice` is an empty object that stays the same for the life of this composer. It serves purely
  // as an identity, so that a recording started in another field is not taken for this one's.
  const {isRecording, isEnding} = useRecordingOf(voice)
  const isPicking = useIsPicking()
  // While something is being picked, the message has to wait for it.
  const canSend = hasContent && !isPicking && !surplus && !sendDisabled

  // A second tap comes before the first one shows: it must not quote or send the same again.
  const isTaken = useRef(false)
  // Without a list of dependencies it runs after each render, which is when the emptied field has
  // taken effect and a new tap means a new message.
  useEffect(() => {
    isTaken.current = false
  })
  // Once that is gone, the microphone stands under the finger; after a voice message, "Send" for what came meanwhile.
  const sent = useRef({isVoice: false, at: Number.NEGATIVE_INFINITY})
  const noteSent = (isVoice: boolean) => {
    sent.current = {isVoice, at: performance.now()}
  }
  // Before anything was sent, the time is minus infinity, so the difference is infinite and a
  // first tap is never held back.
  const isSecondTap = () => performance.now() - sent.current.at < DOUBLE_TAP_MS
  const send = async () => {
    // After a voice message, a tap within 500 ms was meant for the microphone's button and must
    // not send the words that stand there now. After a text, `isTaken` alone decides, so a new
    // message can follow quickly.
    if (isTaken.current || (sent.current.isVoice && isSecondTap())) return
    isTaken.current = true
    noteSent(false)
    // Taken before `change('')`, which empties `latest` as well.
    const words = latest.current
    change('')
    // An attachment goes out with the words as its caption, or with none if they are blank, and
    // ends here: unlike a text, it is not put back.
    if (staged) {
      setStaged()
      api.onSendMedia?.(staged.type, {...staged.params, caption: words.trim() || undefined})
      return
    }
    const isSent = await api.onSendMessage(words)
    // The wait may be long. If the reader has typed something new meanwhile, that stays and the
    // unsent words do not overwrite it.
    if (!isSent && !latest.current) change(words)
  }

  // What is typed runs as its own words do.
  const typed = text.trim() ? readingOf(startsRightToLeft(text)) : reading
  // The microphone stands there only when there is nothing to send and nothing being picked. Once
  // a recording runs or is ending it stays mounted whatever else arrives, as "Send" in its place
  // would remove the recorder midway. While it is ending, touches pass it by. The text field is
  // hidden during a recording and not removed, so its ref stays valid.
  return (
    <View style={{paddingHorizontal: 12}}>
      <FloatingCard radius={FIELD_H / 2}>
        {replyingTo && <ReplyPreviewBanner message={replyingTo} onClearReply={api.onClearReply} />}
        {embedUri && <MessageInputEmbed uri={embedUri} onClear={() => api.setEmbed()} />}
        {staged && <StagedPreview staged={staged} onClear={() => setStaged()} />}
        <View style={[reading.row, a.align_end, {padding: 5}]}>
          {api.onSendMedia && !isRecording && <AttachMenu onStage={setStaged} />}
          <TextInput
            ref={field}
            testID="chatInput"
            multiline
            accessibilityLabel={placeholder ?? t`Write a message`}
            placeholder={staged ? t`Add a caption` : (placeholder ?? t`Write a message`)}
            placeholderTextColor={atoms.text_contrast_medium.color}
            selectionColor={palette.primary_500}
            value={text}
            onChangeText={words => {
              change(words)
              // Reports true for any text, spaces included, and false once the reader has emptied
              // the field. The clearing in `send` goes through `change` alone and reports nothing.
              api.onTyping?.(words !== '')
            }}
            style={[
              a.flex_1,
              resolveTextStyle({...a.text_lg, ...atoms.text}, fonts, typed.rtl),
              {
                lineHeight: LINE,
                paddingTop: PAD - 5,
                paddingBottom: PAD - 5,
                minHeight: FIELD_H - 10,
                maxHeight: TALLEST - 10,
                ...reading.marginStart(api.onSendMedia ? 2 : 12),
                ...reading.marginEnd(8),
                outlineWidth: 0,
                outlineStyle: 'solid',
                ...typed.textStart,
              },
              isRecording && {display: 'none'},
            ]}
          />
          {surplus > 0 && (
            <Text
              accessibilityLiveRegion="polite"
              style={[
                a.text_xs,
                a.tabular,
                a.px_sm,
                {color: palette.negative_600, paddingBottom: 12},
              ]}
            >
              {`−${surplus}`}
            </Text>
          )}
          {api.onSendVoice && (isRecording || isEnding || (!hasContent && !isPicking)) ? (
            <View
              pointerEvents={isEnding ? 'none' : 'auto'}
              onStartShouldSetResponderCapture={isSecondTap}
              style={[reading.row, isRecording && a.flex_1]}
            >
              <VoiceMessageInput
                field={voice}
                // A browser's click asks no view around it.
                mayStart={() => !isSecondTap()}
                onStop={() => noteSent(true)}
                onSend={({uri, duration, waveform}) => api.onSendVoice?.(uri, duration, waveform)}
                onCancel={() => {}}
              />
            </View>
          ) : (
            <RoundButton
              testID="chatSend"
              label={t`Send`}
              disabled={!canSend}
              onPress={() => void send()}
            >
              <View style={reading.mirror}>
                <MirvakSendGlyph size={20} color="#FFFFFF" />
              </View>
            </RoundButton>
          )}
        </View>
      </FloatingCard>
    </View>
  )
}
