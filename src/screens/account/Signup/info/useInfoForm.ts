import {useRef} from 'react'
import type {TextInputInstance} from 'react-native'
import type {DateFieldInstance} from '@/components/age/DateField'
import {FIELD_OF, findProblem, type InfoProblem} from '@/lib/account/sign-up'
import {signupMinAccessAge} from '@/lib/age/policy'
import {latinDigits} from '@/lib/numbers/read'
import {isEmailMaybeInvalid, useTLDs} from '@/lib/strings/email-address'
import {phoneStart, toE164} from '@/lib/strings/phone-number'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useAgeAssuranceRegionConfigWithFallback} from '@/state/age/network-context'
import {useAnalytics} from '@/state/analytics/analytics'
import {useGeolocation} from '@/state/device/geolocation'
import {usePreemptivelyCompleteActivePolicyUpdate} from '@/state/first-run-notices/policy-update'
import type {StepProps} from '../Signup'
import {useInfoTexts} from './texts'
import {usePhoneCode} from './usePhoneCode'

export interface Typed {
  email: string
  password: string
  phone: string
  code: string
}

/** What is typed on the first step, and the way on from there. A phone number is proven before. */
export function useInfoForm({state, dispatch}: Pick<StepProps, 'state' | 'dispatch'>) {
  const {metric} = useAnalytics()
  const minAge = signupMinAccessAge(useAgeAssuranceRegionConfigWithFallback().minAccessAge)
  const {problemText} = useInfoTexts(minAge)
  const completePolicyUpdate = usePreemptivelyCompleteActivePolicyUpdate()
  const domains = useTLDs()
  const codeField = useRef<TextInputInstance>(null)
  const dateField = useRef<DateFieldInstance>(null)
  const checkedAddress = useRef('')
  const {countryCode} = useGeolocation()
  const typed = useRef<Typed>({
    email: state.email,
    password: state.password,
    phone: state.phone || phoneStart(countryCode),
    code: '',
  })
  const {method, errorField} = state
  const phoneCode = usePhoneCode({
    isWanted: method === 'phone',
    dispatch,
    clearCode: () => {
      typed.current.code = ''
      codeField.current?.clear()
    },
    focusCode: () => codeField.current?.focus(),
    readPassword: () => typed.current.password,
  })

  const isDoubtful = (email: string) =>
    !!domains && email !== checkedAddress.current && isEmailMaybeInvalid(email, domains)

  const tell = (problem: InfoProblem) => {
    const field = FIELD_OF[problem]
    dispatch({type: 'setError', value: problemText(problem), field})
    // It is told there, which the keyboard may cover.
    if (field === 'date-of-birth') dateField.current?.focus()
  }

  const goOnWithPhone = (number: string, password: string, code: string) => {
    dispatch({type: 'setPhone', value: number})
    dispatch({type: 'setPassword', value: password})
    if (state.phoneTicket && state.phone === number) {
      completePolicyUpdate()
      return dispatch({type: 'next'})
    }
    if (phoneCode.sentTo !== number) return phoneCode.sendCode(number)
    if (code.length >= 4) return phoneCode.checkCode(code)
    codeField.current?.focus()
  }

  const goOn = () => {
    if (method === 'phone' && phoneCode.isBusy()) return
    // What is told stands where it was.
    dismissKeyboard()
    const {phone, password, code} = typed.current
    const email = typed.current.email.trim()
    const birthDate = state.dateOfBirth
    const problem = findProblem({method, email, phone, password, birthDate, minAge, isDoubtful})
    if (method === 'email') checkedAddress.current = email
    if (problem) return tell(problem)
    if (method === 'phone') {
      return goOnWithPhone(toE164(phone)!, password, latinDigits(code).replace(/\D/g, ''))
    }
    completePolicyUpdate()
    dispatch({type: 'setEmail', value: email})
    dispatch({type: 'setPassword', value: password})
    dispatch({type: 'next'})
    metric('signup:nextPressed', {activeStep: state.activeStep})
  }

  return {
    typed,
    codeField,
    dateField,
    phoneCode,
    goOn,

    type(field: keyof Typed, text: string) {
      typed.current[field] = text
      // What one corrects is no longer wrong.
      if (errorField === field || (state.error && !errorField)) dispatch({type: 'clearError'})
    },

    sendCodeAgain() {
      const number = toE164(typed.current.phone)
      if (number) void phoneCode.sendCode(number)
      else tell('phone-invalid')
    },
  }
}
