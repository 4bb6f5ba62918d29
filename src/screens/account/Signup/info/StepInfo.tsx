import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import type {TextInputInstance} from 'react-native'
import {DateField, type DateFieldInstance} from '@/components/age/DateField'
import {SendButton} from '@/components/forms/buttons'
import {FormField, PasswordField} from '@/components/forms/FormField'
import {FormPage} from '@/components/forms/FormPage'
import * as SegmentedControl from '@/components/forms/SegmentedControl'
import {SendAgain} from '@/components/forms/SendAgain'
import {Envelope_Open_Stroke2_Corner0_Rounded as Envelope} from '@/components/icons/Envelope'
import {Ticket_Stroke2_Corner0_Rounded as Ticket} from '@/components/icons/Ticket'
import type {SignupMethod} from '@/lib/account/sign-up'
import {FIELD_OF, findProblem, type InfoProblem} from '@/lib/account/sign-up'
import {signupMinAccessAge} from '@/lib/age/policy'
import {latinDigits} from '@/lib/numbers/read'
import {isEmailMaybeInvalid, useTLDs} from '@/lib/strings/email-address'
import {phoneStart, toE164} from '@/lib/strings/phone-number'
import {useAgeAssuranceRegionConfigWithFallback} from '@/state/age/network-context'
import {useAnalytics} from '@/state/analytics/analytics'
import {usePreemptivelyCompleteActivePolicyUpdate} from '@/state/first-run-notices/policy-update'
import {Position} from '../Position'
import type {StepProps} from '../Signup'
import {PhoneIcon} from './PhoneIcon'
import {Policies} from './Policies'
import {useInfoTexts} from './texts'
import {usePhoneCode} from './usePhoneCode'

/** How somebody will sign in, and when they were born. */
export function StepInfo({state, dispatch, onPressBack}: StepProps) {
  const {t} = useLingui()
  const {metric} = useAnalytics()
  const minAge = signupMinAccessAge(useAgeAssuranceRegionConfigWithFallback().minAccessAge)
  const {problemText} = useInfoTexts(minAge)
  const completePolicyUpdate = usePreemptivelyCompleteActivePolicyUpdate()
  const domains = useTLDs()
  const passwordField = useRef<TextInputInstance>(null)
  const codeField = useRef<TextInputInstance>(null)
  const dateField = useRef<DateFieldInstance>(null)
  const checkedAddress = useRef('')
  const typed = useRef({
    email: state.email,
    password: state.password,
    phone: state.phone || phoneStart(),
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

  const onNextPress = () => {
    if (method === 'phone' && phoneCode.isBusy()) return
    const {phone, password, code} = typed.current
    const email = typed.current.email.trim()
    const problem = findProblem({
      method,
      email,
      phone,
      password,
      birthDate: state.dateOfBirth,
      minAge,
      isDoubtful,
    })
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

  const type = (field: keyof typeof typed.current, text: string) => {
    typed.current[field] = text
    // What one corrects is no longer wrong.
    if (errorField === field || (state.error && !errorField)) dispatch({type: 'clearError'})
  }

  const isDateWrong = errorField === 'date-of-birth'
  const isNumberProven = !!state.phoneTicket
  const asksForCode = method === 'phone' && !!phoneCode.sentTo && !isNumberProven
  return (
    <FormPage
      testID="signupInfoForm"
      title={t`Create your account`}
      error={isDateWrong ? undefined : state.error}
      onPressBack={onPressBack}
      position={<Position step={state.activeStep} />}
      footer={
        <SendButton
          testID="nextBtn"
          label={t`Next`}
          isBusy={method === 'phone' && phoneCode.isShownBusy}
          onPress={onNextPress}
        />
      }
    >
      <SegmentedControl.Root<SignupMethod>
        label={t`How will you sign in?`}
        value={method}
        onChange={value => dispatch({type: 'setMethod', value})}
        style={{flex: undefined}}
      >
        <SegmentedControl.Item value="email" label={t`E-mail`}>
          <SegmentedControl.ItemText>{t`E-mail`}</SegmentedControl.ItemText>
        </SegmentedControl.Item>
        <SegmentedControl.Item value="phone" label={t`Phone number`}>
          <SegmentedControl.ItemText>{t`Phone number`}</SegmentedControl.ItemText>
        </SegmentedControl.Item>
      </SegmentedControl.Root>
      {method === 'email' ? (
        <FormField
          key="email"
          testID="emailInput"
          icon={Envelope}
          label={t`E-mail address`}
          isInvalid={errorField === 'email'}
          defaultValue={typed.current.email}
          onChangeText={text => type('email', text)}
          autoFocus={!typed.current.email}
          autoComplete="email"
          keyboardType="email-address"
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => passwordField.current?.focus()}
          style={{writingDirection: 'ltr'}}
        />
      ) : (
        <FormField
          key="phone"
          testID="phoneInput"
          icon={PhoneIcon}
          label={t`Phone number with the country code`}
          isInvalid={errorField === 'phone'}
          defaultValue={typed.current.phone}
          onChangeText={text => type('phone', text)}
          autoFocus={!state.phone}
          autoComplete="tel"
          keyboardType="phone-pad"
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => passwordField.current?.focus()}
          style={{writingDirection: 'ltr'}}
        />
      )}
      {asksForCode && (
        <>
          <FormField
            testID="codeInput"
            icon={Ticket}
            inputRef={codeField}
            label={t`Code that we sent you`}
            isInvalid={errorField === 'code'}
            defaultValue={typed.current.code}
            onChangeText={text => type('code', text)}
            autoComplete="one-time-code"
            textContentType="oneTimeCode"
            inputMode="numeric"
            returnKeyType="go"
            submitBehavior="submit"
            onSubmitEditing={onNextPress}
            style={{writingDirection: 'ltr'}}
          />
          <SendAgain
            key={phoneCode.deadline}
            deadline={phoneCode.deadline}
            onPress={() => {
              const number = toE164(typed.current.phone)
              if (number) void phoneCode.sendCode(number)
              else tell('phone-invalid')
            }}
          />
        </>
      )}
      <PasswordField
        testID="passwordInput"
        inputRef={passwordField}
        label={t`Password, 8 characters or more`}
        placeholder={t({message: '8 characters or more', context: 'A password'})}
        isInvalid={errorField === 'password'}
        defaultValue={typed.current.password}
        onChangeText={text => type('password', text)}
        autoComplete="new-password"
        textContentType="newPassword"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => dateField.current?.focus()}
      />
      <DateField
        ref={dateField}
        testID="date"
        label={t`Date of birth`}
        note={t`Nobody else sees it.`}
        value={state.dateOfBirth}
        error={isDateWrong ? state.error : undefined}
        onChangeDate={date => {
          dispatch({type: 'setDateOfBirth', value: date ? new Date(date) : undefined})
          if (isDateWrong) dispatch({type: 'clearError'})
        }}
      />
      <Policies />
    </FormPage>
  )
}
