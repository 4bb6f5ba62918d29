import {useLingui} from '@lingui/react/macro'
import {type ReactNode, type Ref, useEffect, useImperativeHandle, useRef} from 'react'
import {TextInput, type TextInputInstance, type TextInputProps, View} from 'react-native'
import {MirvakSendGlyph} from '@/components/icons/MirvakSendGlyph'
import {Stop} from '@/components/icons/Stop'
import {FIELD_H} from '@/components/island/measures'
import {readingOf, useReading} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import {FloatingCard} from '@/screens/messages/composer/FloatingCard'
import {RoundButton} from '@/screens/messages/composer/RoundButton'

const LINE = 22
const PAD = (FIELD_H - LINE) / 2
const TALLEST = 5 * LINE + 2 * PAD
const DOUBLE_TAP_MS = 500

export interface QuestionFieldProps {
  placeholder: string
  words: string
  onType: (words: string) => void
  onSend: () => void
  /** What is typed can't be sent yet. */
  isBusy: boolean
  /** Something else than words can be sent, too. */
  canSendEmpty?: boolean
  /** Rises with each wish to type here. */
  focusAt?: number
  /** Goes before the test ids of its parts. */
  id?: string
  /** Ends the answer that is coming; there is none without it. */
  onStop?: () => void
  /** What stands before the words, and behind them. */
  leading?: ReactNode
  trailing?: ReactNode
  /** In place of "Send". */
  end?: ReactNode
  /** What else the text field is to do. */
  input?: TextInputProps
  ref?: Ref<TextInputInstance>
}

/** Where one asks the assistant. */
export function QuestionField({
  placeholder,
  words,
  onType,
  onSend,
  isBusy,
  canSendEmpty = false,
  focusAt = 0,
  id = 'ask',
  onStop,
  leading,
  trailing,
  end,
  input,
  ref,
}: QuestionFieldProps) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {fonts} = useAlf()
  const reading = useReading()
  const field = useRef<TextInputInstance>(null)
  useEffect(() => {
    if (focusAt) field.current?.focus()
  }, [focusAt])
  useImperativeHandle(ref, () => field.current!)
  // "Send" and "Stop" stand in the same place: the second tap of a double tap is for neither.
  const pressed = useRef({isStop: false, at: 0})
  const press = (isStop: boolean, act: () => void) => {
    const {current: before} = pressed
    if (before.isStop !== isStop && Date.now() - before.at < DOUBLE_TAP_MS) return
    pressed.current = {isStop, at: Date.now()}
    act()
  }
  // What is typed runs as its own words do.
  const typed = words.trim() ? readingOf(startsRightToLeft(words)) : reading
  return (
    <FloatingCard radius={FIELD_H / 2}>
      <View style={[reading.row, a.align_end, {padding: 5}]}>
        {leading}
        <TextInput
          ref={field}
          testID={`${id}Input`}
          multiline
          accessibilityLabel={placeholder}
          placeholder={placeholder}
          placeholderTextColor={atoms.text_contrast_medium.color}
          selectionColor={palette.primary_500}
          value={words}
          onChangeText={onType}
          {...input}
          style={[
            a.flex_1,
            resolveTextStyle({...a.text_lg, ...atoms.text}, fonts, typed.rtl),
            {
              lineHeight: LINE,
              paddingTop: PAD - 5,
              paddingBottom: PAD - 5,
              minHeight: FIELD_H - 10,
              maxHeight: TALLEST - 10,
              ...reading.marginStart(leading ? 2 : 12),
              ...reading.marginEnd(8),
              outlineWidth: 0,
              outlineStyle: 'solid',
              ...typed.textStart,
            },
          ]}
        />
        {trailing}
        {onStop ? (
          <RoundButton testID={`${id}Stop`} label={t`Stop`} onPress={() => press(true, onStop)}>
            <Stop size="sm" style={{color: '#FFFFFF'}} />
          </RoundButton>
        ) : (
          end || (
            <RoundButton
              testID={`${id}Send`}
              label={t`Send`}
              disabled={(!words.trim() && !canSendEmpty) || isBusy}
              onPress={() => press(false, onSend)}
            >
              <View style={reading.mirror}>
                <MirvakSendGlyph size={20} color="#FFFFFF" />
              </View>
            </RoundButton>
          )
        )}
      </View>
    </FloatingCard>
  )
}
