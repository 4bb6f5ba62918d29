import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useRef} from 'react'
import {TextInput, type TextInputInstance, View} from 'react-native'
import {MirvakSendGlyph} from '@/components/icons/MirvakSendGlyph'
import {Stop} from '@/components/icons/Stop'
import {FIELD_H} from '@/components/island/measures'
import {readingOf, useReading} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import {submitAsk, typeAskDraft, useAskComposer} from '@/state/ask/composer'
import {FloatingCard} from '../Messages/composer/FloatingCard'
import {RoundButton} from '../Messages/composer/RoundButton'

const LINE = 22
const PAD = (FIELD_H - LINE) / 2
const TALLEST = 5 * LINE + 2 * PAD
const DOUBLE_TAP_MS = 500

interface Props {
  placeholder: string
  /** Ends the answer that is coming; there is none without it. */
  onStop?: () => void
  /** What stands before the words, and behind them. */
  leading?: ReactNode
  trailing?: ReactNode
}

/** Where one asks. What can't be sent yet stays in it. */
export function AskField({placeholder, onStop, leading, trailing}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {fonts} = useAlf()
  const reading = useReading()
  const {draft, answering, focusAt} = useAskComposer()
  const field = useRef<TextInputInstance>(null)
  useEffect(() => {
    if (focusAt) field.current?.focus()
  }, [focusAt])
  // "Send" and "Stop" stand in the same place: the second tap of a double tap is for neither.
  const canStop = !!onStop
  const turned = useRef({canStop, at: 0})
  useEffect(() => {
    if (turned.current.canStop !== canStop) turned.current = {canStop, at: Date.now()}
  }, [canStop])
  const unlessHasty = (act: () => void) => () => {
    if (Date.now() - turned.current.at > DOUBLE_TAP_MS) act()
  }
  // What is typed runs as its own words do.
  const typed = draft.trim() ? readingOf(startsRightToLeft(draft)) : reading
  return (
    <FloatingCard radius={FIELD_H / 2}>
      <View style={[reading.row, a.align_end, {padding: 5}]}>
        {leading}
        <TextInput
          ref={field}
          testID="askInput"
          multiline
          accessibilityLabel={placeholder}
          placeholder={placeholder}
          placeholderTextColor={atoms.text_contrast_medium.color}
          selectionColor={palette.primary_500}
          value={draft}
          onChangeText={typeAskDraft}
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
          <RoundButton testID="askStop" label={t`Stop`} onPress={unlessHasty(onStop)}>
            <Stop size="sm" style={{color: '#FFFFFF'}} />
          </RoundButton>
        ) : (
          <RoundButton
            testID="askSend"
            label={t`Send`}
            disabled={!draft.trim() || answering}
            onPress={unlessHasty(() => submitAsk())}
          >
            <View style={reading.mirror}>
              <MirvakSendGlyph size={20} color="#FFFFFF" />
            </View>
          </RoundButton>
        )}
      </View>
    </FloatingCard>
  )
}
