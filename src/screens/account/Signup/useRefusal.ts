import {useLingui} from '@lingui/react/macro'
import {refusedField} from '@/lib/account/signup-failure'
import {useServiceErrorText} from '@/screens/account/Login/useServiceErrorText'
import type {SignupAction} from './state'

/** Tells why no account was made, on the step where it can be mended. */
export function useRefusal(dispatch: (action: SignupAction) => void) {
  const {t} = useLingui()
  const serviceErrorText = useServiceErrorText()
  const texts = {
    handle: t`This username isn’t available. Please choose another one.`,
    email: t`This address can’t be used. Does it have an account already?`,
    password: t`Please choose another password.`,
    phone: t`Please confirm your phone number once more.`,
  }
  return (error: unknown) => {
    const field = refusedField(error)
    if (!field || !(field in texts)) {
      return dispatch({type: 'setError', value: serviceErrorText(error)})
    }
    if (field === 'phone') dispatch({type: 'setPhoneTicket', value: ''})
    if (field !== 'handle') dispatch({type: 'prev'})
    dispatch({type: 'setError', value: texts[field as keyof typeof texts], field})
  }
}
