import {useLingui} from '@lingui/react/macro'
import {FormField} from '@/components/forms/FormField'
import {Envelope_Open_Stroke2_Corner0_Rounded as Envelope} from '@/components/icons/Envelope'
import type {SignupMethod} from '@/lib/account/sign-up'
import {PhoneIcon} from './PhoneIcon'

interface Props {
  method: SignupMethod
  isInvalid: boolean
  defaultValue: string
  autoFocus: boolean
  onChange: (text: string) => void
  onSubmit: () => void
}

/** The e-mail address or the phone number with which somebody will sign in. */
export function AddressField({method, isInvalid, defaultValue, autoFocus, ...on}: Props) {
  const {t} = useLingui()
  const isEmail = method === 'email'
  return (
    <FormField
      testID={isEmail ? 'emailInput' : 'phoneInput'}
      icon={isEmail ? Envelope : PhoneIcon}
      label={isEmail ? t`E-mail address` : t`Phone number with the country code`}
      isLatin
      isInvalid={isInvalid}
      defaultValue={defaultValue}
      onChangeText={on.onChange}
      autoFocus={autoFocus}
      autoComplete={isEmail ? 'email' : 'tel'}
      keyboardType={isEmail ? 'email-address' : 'phone-pad'}
      returnKeyType="next"
      submitBehavior="submit"
      onSubmitEditing={on.onSubmit}
    />
  )
}
