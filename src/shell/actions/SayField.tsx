import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, TextInput, View} from 'react-native'
import {ArrowTop_Stroke2_Corner0_Rounded as Arrow} from '@/components/icons/ArrowTop'
import {useCapsuleText} from '@/components/island/capsule'
import {FIELD_H} from '@/components/island/measures'
import {useReading} from '@/components/kit/reading'
import {SHEET, useSheetInk} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a} from '@/components/theme'
import type {SentenceAction} from '@/lib/actions/action'
import {LONGEST_SENTENCE} from '@/lib/actions/limits'
import {talkToAction} from '@/state/assistant/conversations/talk-to-action'
import {useHaptics} from '@/state/preferences/useHaptics'

/** Whether its picker asks for words that it has no field for. */
function takesWords({key, editing}: SentenceAction) {
  if (editing === 'where') return key === 'do'
  return editing === 'at' || editing === 'what'
}

/** Says to a sentence what its picker does not offer. */
export function SayField({action}: {action: SentenceAction}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const typed = useCapsuleText()
  const {ink, quiet, button} = useSheetInk()
  const reading = useReading()
  const [words, setWords] = useState('')
  const [answer, setAnswer] = useState<string>()
  if (!takesWords(action)) return null
  const say = () => {
    if (!words.trim()) return
    haptic('Light')
    setAnswer(talkToAction(words.trim(), t`I did not catch that. Say it another way?`))
    setWords('')
  }
  return (
    <View style={[a.gap_sm, styles.side]}>
      {answer && (
        <Text accessibilityLiveRegion="polite" style={[a.text_sm, a.leading_snug, {color: quiet}]}>
          {answer}
        </Text>
      )}
      <View style={[styles.field, reading.row, {backgroundColor: button}]}>
        <TextInput
          testID="sayField"
          accessibilityLabel={t`In your own words`}
          placeholder={t`In your own words`}
          placeholderTextColor={quiet}
          selectionColor={ACCENT_RAMP.primary_500}
          returnKeyType="send"
          maxLength={LONGEST_SENTENCE}
          value={words}
          onChangeText={setWords}
          onSubmitEditing={say}
          style={[styles.input, typed, {color: ink}, reading.typed]}
        />
        {!!words.trim() && (
          <Pressable
            testID="sayFieldSend"
            role="button"
            accessibilityLabel={t`Send`}
            hitSlop={8}
            onPress={say}
            style={({pressed}) => [styles.send, pressed && {opacity: 0.6}]}
          >
            <Arrow size="md" style={{color: '#FFFFFF'}} />
          </Pressable>
        )}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  side: {paddingHorizontal: SHEET.SIDE},
  field: {
    minHeight: FIELD_H,
    borderRadius: FIELD_H / 2,
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 8,
  },
  input: {
    flex: 1,
    minWidth: 0,
    height: FIELD_H,
    paddingVertical: 0,
    paddingHorizontal: 10,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  send: {
    width: 34,
    height: 34,
    borderRadius: 17,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ACCENT_RAMP.primary_600,
  },
})
