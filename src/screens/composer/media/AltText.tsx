/*
 * Lets somebody describe a picture, shows how much room is left, and reminds them when a
 * description is lacking. While the dialog is in use the words live in its own state, and `keep`
 * hands them to `onDone`. Three things call `keep`: a pause in typing, the closing of the dialog
 * and its unmounting. `isKept` makes sure that the same typing is handed over once, whichever of
 * them comes first. The Done button merely closes, as closing already keeps the words.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useEffectEvent, useRef, useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {CircleInfo_Stroke2_Corner0_Rounded as Info} from '@/components/icons/CircleInfo'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a, useTheme} from '@/components/theme'
import {MAX_ALT_TEXT} from '@/lib/posts/limits'
import {enforceLen} from '@/lib/strings/text'
import {CharProgress} from '../CharProgress'

/**
 * The wait starts anew with each change of the text, so `onDone` hears of a pause and not of every
 * key.
 */
const KEEP_AFTER_MS = 300

/** Asks for a description. */
export function AltTextReminder() {
  const {atoms} = useTheme()
  const reading = useReading()
  return (
    <View style={[reading.row, a.align_center, a.gap_sm, a.rounded_sm, {marginVertical: 14}]}>
      <View
        style={[
          a.align_center,
          a.justify_center,
          atoms.bg_contrast_25,
          {width: 22, height: 22, borderRadius: 12},
        ]}
      >
        <Info width={12} fill={atoms.text.color} />
      </View>
      <Text style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        <Trans>Describe your pictures for people who can’t see them.</Trans>
      </Text>
    </View>
  )
}

/** Puts what is left of the description beside its field. */
export function AltTextCounterWrapper({
  altText = '',
  children,
}: {
  altText?: string
  children: ReactNode
}) {
  const {atoms} = useTheme()
  const reading = useReading()
  return (
    <View style={[reading.row, a.gap_xs]}>
      <CharProgress
        size={26}
        count={altText.length}
        max={MAX_ALT_TEXT}
        style={[a.flex_col_reverse, a.align_center, a.justify_end, {minWidth: 50, gap: 1}]}
        textStyle={[a.text_sm, atoms.text_contrast_medium]}
      />
      {children}
    </View>
  )
}

interface Props {
  control: Dialog.DialogControl
  title: string
  /** What is described. */
  picture: ReactNode
  altText: string
  /** Hears the text whichever way the dialog closes. */
  onDone: (altText: string) => void
}

/** Takes down what a picture shows. There is nothing to save or cancel: closing it keeps the words. */
export function AltTextDialog({control, title, picture, altText, onDone}: Props) {
  const {t} = useLingui()
  // `altText` is only the starting value. A later change of the prop does not reach the field
  // while this component stays mounted, so the words being typed are not overwritten.
  const [text, setText] = useState(altText)
  // Starts as true because nothing has been typed, so opening and closing the dialog untouched
  // calls nothing. It is a ref since it has to be current at unmount and its change needs no
  // redraw.
  const isKept = useRef(true)
  const keep = () => {
    if (isKept.current) return
    // Set before the handover, so a close that follows the timer, or an unmount that follows the
    // close, returns at the check above.
    isKept.current = true
    // The cut to the limit happens only here. The field itself takes longer text, and the counter
    // goes on counting it.
    onDone(enforceLen(text, MAX_ALT_TEXT, true))
  }
  // A link takes the dialog away with all that is under it, before it has closed.
  const keepLast = useEffectEvent(keep)
  // With no dependencies the cleanup runs at unmount alone. It has to go through the effect event,
  // as a `keep` caught by the first render would still hold the starting text.
  useEffect(() => () => keepLast(), [])
  // So does the end of the app, which tells nobody.
  useEffect(() => {
    // Typing “a” at 0 ms and “b” at 200 ms clears the first timer and gives a single call at 500
    // ms, with “ab”. The timer also starts on mount, but then `isKept` is true and nothing is
    // sent.
    const timer = setTimeout(() => keepLast(), KEEP_AFTER_MS)
    return () => clearTimeout(timer)
  }, [text])
  return (
    <Dialog.Outer control={control} onClose={keep} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <Dialog.ScrollableInner label={title}>
        <View style={a.gap_lg}>
          <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold]}>
            {title}
          </Text>
          {picture}
          <AltTextCounterWrapper altText={text}>
            <View style={a.flex_1}>
              <TextField.Root>
                <TextField.Input
                  testID="altTextInput"
                  label={t`Description`}
                  placeholder={t`What can be seen?`}
                  value={text}
                  onChangeText={typed => {
                    // Marks the words as not yet handed over. Without this `keep` would return at
                    // once and what was typed would be lost.
                    isKept.current = false
                    setText(typed)
                  }}
                  autoFocus
                  multiline
                  numberOfLines={3}
                />
              </TextField.Root>
            </View>
          </AltTextCounterWrapper>
          <DoneButton />
        </View>
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}

/**
 * A component of its own so that the hook runs inside `Dialog.Outer`, where the dialog's context
 * is in reach. AltTextDialog itself runs outside it.
 */
function DoneButton() {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  return (
    <Button
      testID="altTextDone"
      label={t`Done`}
      size="large"
      color="primary"
      onPress={() => close()}
    >
      <ButtonText>{t`Done`}</ButtonText>
    </Button>
  )
}
