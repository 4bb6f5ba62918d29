/*
 * Holds the pieces that the e-mail pages share for mailed codes: a field that takes one, a line
 * that sends another, and the time that busy states last. The field keeps no text of its own; the
 * page owns the value and gets it back normalized. The resend line does keep its own status, apart
 * from the page's, and learns from the promise of onPress whether a mail went out.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {type StyleProp, type TextStyle, View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {FormField} from '@/components/forms/FormField'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {Shield_Stroke2_Corner0_Rounded as Shield} from '@/components/icons/Shield'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {isValidCode, normalizeCode} from '@/lib/account/email-code'
import {timeout, wait} from '@/lib/async/wait'

/** So long a press shows that it is at work, and then that it is done. */
export const BUSY_MS = 1000

interface Props {
  value: string
  onChangeText: (code: string) => void
  onSubmitEditing: () => void
}

/** Takes a code that was mailed. */
export function TokenField({value, onChangeText, onSubmitEditing}: Props) {
  // The field is marked as invalid only from 11 characters on, the length of XXXXX-XXXXX. So
  // ABCDE-FGH2, with 10, still passes as unfinished, while ABCDE-FGH23 is put to isValidCode.
  const {t} = useLingui()
  return (
    <FormField
      testID="tokenField"
      icon={Shield}
      isLatin
      label={t`Code`}
      placeholder="XXXXX-XXXXX"
      value={value}
      isInvalid={value.length > 10 && !isValidCode(value)}
      onChangeText={text => onChangeText(normalizeCode(text))}
      autoFocus
      autoCapitalize="characters"
      autoComplete="one-time-code"
      textContentType="oneTimeCode"
      returnKeyType="go"
      submitBehavior="submit"
      onSubmitEditing={onSubmitEditing}
    />
  )
}

interface ResendProps {
  /** Tells people itself when it fails. */
  onPress: () => Promise<unknown>
  style?: StyleProp<TextStyle>
}

/** For those whom no mail has reached. */
export function ResendEmailText({onPress, style}: ResendProps) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {success} = useStatusColors()
  const reading = useReading()
  const isHere = useIsHere()
  const [status, setStatus] = useState<'idle' | 'sending' | 'success'>('idle')
  const send = async () => {
    // Presses are ignored while a mail is on its way and while the check mark shows.
    if (status !== 'idle') return
    setStatus('sending')
    // A rejection becomes false here; the page has told of it.
    const isSent = await wait(BUSY_MS, onPress()).then(
      () => true,
      () => false,
    )
    if (isSent && isHere()) setStatus('success')
    await timeout(BUSY_MS)
    // Allows the next press, after a failure as well, unless the page is gone.
    if (isHere()) setStatus('idle')
  }
  return (
    <View style={[reading.row, a.align_center, a.gap_xs]}>
      <Text style={[a.text_sm, a.italic, atoms.text_contrast_medium, style]}>
        <Trans>
          Nothing there?{' '}
          <Text
            accessibilityRole="link"
            accessibilityLabel={t`Send the code again`}
            onPress={send}
            style={{color: palette.primary_600}}
          >
            Send it again.
          </Text>
        </Trans>
      </Text>
      {status === 'sending' && <Loader size={12} />}
      {status === 'success' && <Check size={12} fill={success} />}
    </View>
  )
}
