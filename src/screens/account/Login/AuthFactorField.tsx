/*
 * Shows the field for the one-time code, a line that explains it and a button that asks for
 * another. It holds no state: the text goes up through `onChange` and comes back as `value`, and
 * sending is left to the caller.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import type {RefObject} from 'react'
import type {TextInputInstance} from 'react-native'
import {QuietButton} from '@/components/forms/buttons'
import {FormField} from '@/components/forms/FormField'
import {Ticket_Stroke2_Corner0_Rounded as Ticket} from '@/components/icons/Ticket'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {normalizeCode} from '@/lib/account/email-code'

interface Props {
  inputRef: RefObject<TextInputInstance | null>
  value: string
  /**
   * Gets the code after `normalizeCode`, not the raw text, so the field shows the normalized form
   * as soon as the caller hands it back.
   */
  onChange: (code: string) => void
  onSubmit: () => void
  /**
   * The caller has to empty `value` itself; pressing the button does not touch the field.
   */
  onSendAgain: () => void
}

/** The code that the service sends by e-mail to whoever has asked for that. */
export function AuthFactorField({inputRef, value, onChange, onSubmit, onSendAgain}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <>
      <FormField
        testID="loginAuthFactorTokenInput"
        inputRef={inputRef}
        icon={Ticket}
        label={t`Code from your e-mail`}
        isLatin
        value={value}
        onChangeText={text => onChange(normalizeCode(text))}
        autoFocus
        autoCapitalize="characters"
        autoComplete="one-time-code"
        textContentType="oneTimeCode"
        returnKeyType="go"
        submitBehavior="submit"
        onSubmitEditing={onSubmit}
      />
      <Text style={[a.text_sm, atoms.text_contrast_medium]}>
        <Trans>We have just sent you an e-mail with a code, to be sure that it is you.</Trans>
      </Text>
      <QuietButton label={t`Send a new code`} onPress={onSendAgain} />
    </>
  )
}
