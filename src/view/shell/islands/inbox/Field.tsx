/*
 * Draws the island's text field with the one button that suits the moment: stop, send or
 * microphone. The text lives in the shared island state, so each keystroke goes there and comes
 * back as the value. If a sentence with slots is active, the keystroke passes through it first and
 * may come back rewritten, and the caret is then put right after the render. Other code asks for
 * focus by changing focusAt.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useLayoutEffect, useRef, useState} from 'react'
import {Pressable, StyleSheet, TextInput, type TextInputInstance, View} from 'react-native'
import {useFirstTap} from '@/components/controls/useFirstTap'
import {Mic_Stroke2_Corner0_Rounded as Mic} from '@/components/icons/Mic'
import {MirvakSendGlyph} from '@/components/icons/MirvakSendGlyph'
import {Stop} from '@/components/icons/Stop'
import {FIELD_H} from '@/components/island/measures'
import {useIslandPress} from '@/components/island/press'
import {readingOf, useReading} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import {placeCaret} from '@/platform/select-text'
import {FloatingCard} from '@/screens/Messages/composer/FloatingCard'
import {RoundButton} from '@/screens/Messages/composer/RoundButton'
import {useIslandField} from '@/state/shell/inbox-island/field'
import {
  caretIn,
  clearSentence,
  getSentence,
  setCaret,
  setSentence,
  slotAt,
  typeInto,
} from '@/state/shell/inbox-island/sentence'
import {inboxIsland, useInboxIsland} from '@/state/shell/inbox-island/view-state'

const LINE = 22
/**
 * The room left above and below a single line, so that one line stands in the middle of FIELD_H.
 */
const PAD = (FIELD_H - LINE) / 2
/**
 * Four lines: 4 × 22 plus both pads comes to FIELD_H + 66. Beyond that the text scrolls inside the
 * field.
 */
const TALLEST = 4 * LINE + 2 * PAD

interface Props {
  onSend: () => void
  /** Ends the answer that is coming; there is none without it. */
  onStop?: () => void
  /**
   * A short press on the microphone asks for 'dictate', a long one for 'talk'.
   */
  onTalk: (mode: 'talk' | 'dictate') => void
  onStopTalking: () => void
  onFocus: (isFocused: boolean) => void
}

/** The island's one field: a question, a search, or what the page in front asks for. */
export function Field({onSend, onStop, onTalk, onStopTalking, onFocus}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {fonts} = useAlf()
  const reading = useReading()
  const {query, searching} = useInboxIsland()
  const {focusAt, caretTo, listening} = useIslandField()
  const field = useRef<TextInputInstance>(null)
  // Kept in a ref because moving the caret needs no new render; it holds the start of the
  // selection last reported.
  const caret = useRef(0)
  const first = useFirstTap()
  // Starts at the present value, so a field that mounts later does not take the focus for a
  // request made before it.
  const [served, setServed] = useState(focusAt)

  useEffect(() => {
    // Marking a request as served runs the effect again, and that second run ends here.
    if (focusAt === served) return
    setServed(focusAt)
    field.current?.focus()
    // Waits for a timer, so that the focus call is over before the caret is placed.
    if (caretTo) setTimeout(() => placeCaret(field.current, ...caretTo), 0)
  }, [focusAt, served, caretTo])
  // A sentence that writes its own gaps moves the caret; it goes back before the next key.
  const rewritten = useRef<[number, number]>(undefined)
  // Without a dependency list this runs after each render, when the new text is in the field.
  // Emptying the ref makes a rewrite move the caret once and leaves it alone on later renders.
  useLayoutEffect(() => {
    if (rewritten.current) placeCaret(field.current, ...rewritten.current)
    rewritten.current = undefined
  })

  // With no sentence the text is simply the query. Otherwise typeInto fits it into the sentence at
  // the caret; if that yields nothing, the sentence is dropped and the typed text stays as a plain
  // query.
  const type = (text: string) => {
    const sentence = getSentence()
    if (!sentence) return inboxIsland.setQuery(text)
    const next = typeInto(sentence, text, caret.current)
    if (next) setSentence(next)
    else clearSentence()
    // Only a text that differs from what was typed needs this; otherwise the caret already stands
    // where the user left it.
    if (next && next.text !== text) rewritten.current = caretIn(next, slotAt(next, caret.current))
    inboxIsland.setQuery(next ? next.text : text)
  }
  const placeholder = searching ? t`Search here` : t`Ask anything`
  // What is typed runs as its own words do.
  const typed = query.trim() ? readingOf(startsRightToLeft(query)) : reading
  // Stopping comes before the other buttons, and listening before an answer, so with both under
  // way the first press ends the listening. That branch is entered only if one of the two is
  // there, which is why onStop can be asserted. A search shows neither send nor microphone.
  return (
    <View style={styles.frame}>
      <FloatingCard radius={FIELD_H / 2}>
        <View style={[reading.row, a.align_end, {padding: 5}]}>
          <TextInput
            ref={field}
            testID="inboxField"
            multiline
            submitBehavior="submit"
            returnKeyType={searching ? 'search' : 'send'}
            accessibilityLabel={placeholder}
            placeholder={listening ? t`I am listening …` : placeholder}
            placeholderTextColor={atoms.text_contrast_medium.color}
            selectionColor={palette.primary_500}
            value={query}
            onChangeText={type}
            onSelectionChange={({nativeEvent}) => {
              // Remembered here for the next keystroke and shared with the sentence's own state.
              caret.current = nativeEvent.selection.start
              setCaret(caret.current)
            }}
            onSubmitEditing={searching ? undefined : onSend}
            onFocus={() => onFocus(true)}
            onBlur={() => onFocus(false)}
            style={[
              a.flex_1,
              resolveTextStyle({...a.text_lg, ...atoms.text}, fonts, typed.rtl),
              ...[styles.input, reading.marginStart(12), reading.marginEnd(8), typed.textStart],
            ]}
          />
          {listening || onStop ? (
            <RoundButton
              testID="inboxStop"
              label={listening ? t`Stop listening` : t`Stop`}
              onPress={first(listening ? onStopTalking : onStop!)}
            >
              <Stop size="sm" style={{color: '#FFFFFF'}} />
            </RoundButton>
          ) : query.trim() && !searching ? (
            <RoundButton testID="inboxSend" label={t`Send`} onPress={first(onSend)}>
              <View style={reading.mirror}>
                <MirvakSendGlyph size={20} color="#FFFFFF" />
              </View>
            </RoundButton>
          ) : (
            !searching && <Listen onTalk={onTalk} />
          )}
        </View>
      </FloatingCard>
    </View>
  )
}

/**
 * The long press is set after the spread, so it wins over any handler of that name from the
 * island's press.
 */
function Listen({onTalk}: Pick<Props, 'onTalk'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const press = useIslandPress()
  return (
    <Pressable
      testID="inboxMic"
      accessibilityRole="button"
      accessibilityLabel={t`Speak`}
      accessibilityHint={t`Hold it to go on talking`}
      {...press(() => onTalk('dictate'))}
      onLongPress={() => onTalk('talk')}
      style={({pressed}) => [styles.mic, pressed && {opacity: 0.6}]}
    >
      <Mic size="md" style={atoms.text_contrast_high} />
    </Pressable>
  )
}

/**
 * The row around the input has a padding of 5, which is taken off here: 5 from each pad and 10
 * from each height. One line then fills FIELD_H exactly: FIELD_H - 10 + 2 × 5.
 */
const styles = StyleSheet.create({
  frame: {paddingHorizontal: 8},
  input: {
    lineHeight: LINE,
    paddingTop: PAD - 5,
    paddingBottom: PAD - 5,
    minHeight: FIELD_H - 10,
    maxHeight: TALLEST - 10,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  mic: {width: 40, height: 40, alignItems: 'center', justifyContent: 'center'},
})
