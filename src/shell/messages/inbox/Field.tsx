import {useLingui} from '@lingui/react/macro'
import {useEffect, useLayoutEffect, useRef, useState} from 'react'
import {Pressable, StyleSheet, type TextInputInstance, View} from 'react-native'
import {Mic_Stroke2_Corner0_Rounded as Mic} from '@/components/icons/Mic'
import {useIslandPress} from '@/components/island/press'
import {useTheme} from '@/components/theme'
import {placeCaret} from '@/platform/select-text'
import {QuestionField} from '@/screens/assistant/ask/QuestionField'
import {useIslandField} from '@/state/messages/inbox-island/field'
import {
  caretIn,
  clearSentence,
  getSentence,
  setCaret,
  setSentence,
  slotAt,
  typeInto,
} from '@/state/messages/inbox-island/sentence'
import {inboxIsland, useInboxIsland} from '@/state/messages/inbox-island/view-state'

interface Props {
  /** What is typed can't be sent yet. */
  isBusy: boolean
  onSend: () => void
  /** Ends the answer that is coming; there is none without it. */
  onStop?: () => void
  onTalk: (mode: 'talk' | 'dictate') => void
  onStopTalking: () => void
  onFocus: (isFocused: boolean) => void
}

/** The island's one field: a question, a search, or what the page in front asks for. */
export function Field({isBusy, onSend, onStop, onTalk, onStopTalking, onFocus}: Props) {
  const {t} = useLingui()
  const {query, searching} = useInboxIsland()
  const {focusAt, caretTo, listening} = useIslandField()
  // What was wished before the island opened is over.
  const [before] = useState(focusAt)
  const field = useRef<TextInputInstance>(null)
  const caret = useRef(0)

  useEffect(() => {
    if (focusAt === before || !caretTo) return
    const timer = setTimeout(() => placeCaret(field.current, ...caretTo), 0)
    return () => clearTimeout(timer)
  }, [focusAt, before, caretTo])
  // A sentence that writes its own gaps moves the caret; it goes back before the next key.
  const rewritten = useRef<[number, number]>(undefined)
  useLayoutEffect(() => {
    if (rewritten.current) placeCaret(field.current, ...rewritten.current)
    rewritten.current = undefined
  })

  const type = (text: string) => {
    const sentence = getSentence()
    if (!sentence) return inboxIsland.setQuery(text)
    const next = typeInto(sentence, text, caret.current)
    if (next) setSentence(next)
    else clearSentence()
    if (next && next.text !== text) rewritten.current = caretIn(next, slotAt(next, caret.current))
    inboxIsland.setQuery(next ? next.text : text)
  }
  const placeholder = listening ? t`I am listening…` : searching ? t`Search here` : t`Ask anything`
  return (
    <View style={styles.frame}>
      <QuestionField
        ref={field}
        id="inbox"
        placeholder={placeholder}
        words={query}
        onType={type}
        onSend={onSend}
        isBusy={isBusy}
        focusAt={focusAt - before}
        onStop={listening ? onStopTalking : onStop}
        end={searching ? <View style={styles.seat} /> : !query.trim() && <Listen onTalk={onTalk} />}
        input={{
          submitBehavior: 'submit',
          returnKeyType: searching ? 'search' : 'send',
          onSubmitEditing: searching ? undefined : onSend,
          onSelectionChange({nativeEvent}) {
            caret.current = nativeEvent.selection.start
            setCaret(caret.current)
          },
          onFocus: () => onFocus(true),
          onBlur: () => onFocus(false),
        }}
      />
    </View>
  )
}

function Listen({onTalk}: Pick<Props, 'onTalk'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const press = useIslandPress()
  return (
    <Pressable
      testID="inboxMic"
      accessibilityRole="button"
      accessibilityLabel={t`Speak`}
      accessibilityHint={t`Hold it to keep talking`}
      {...press(() => onTalk('dictate'))}
      onLongPress={() => onTalk('talk')}
      style={({pressed}) => [styles.seat, pressed && {opacity: 0.6}]}
    >
      <Mic size="md" style={atoms.text_contrast_high} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  frame: {paddingHorizontal: 8},
  seat: {width: 40, height: 40, alignItems: 'center', justifyContent: 'center'},
})
