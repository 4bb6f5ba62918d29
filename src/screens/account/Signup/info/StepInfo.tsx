import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import type {TextInputInstance} from 'react-native'
import {DateField} from '@/components/age/DateField'
import {SendButton} from '@/components/forms/buttons'
import {FormField, PasswordField} from '@/components/forms/FormField'
import {FormPage} from '@/components/forms/FormPage'
import * as SegmentedControl from '@/components/forms/SegmentedControl'
import {SendAgain} from '@/components/forms/SendAgain'
import {Ticket_Stroke2_Corner0_Rounded as Ticket} from '@/components/icons/Ticket'
import type {SignupMethod} from '@/lib/account/sign-up'
import {Position} from '../Position'
import type {StepProps} from '../Signup'
import {AddressField} from './AddressField'
import {Policies} from './Policies'
import {useInfoForm} from './useInfoForm'

/** How somebody will sign in, and when they were born. */
export function StepInfo({state, dispatch, onPressBack}: StepProps) {
  const {t} = useLingui()
  const {typed, type, codeField, dateField, phoneCode, goOn, sendCodeAgain} = useInfoForm({
    state,
    dispatch,
  })
  const passwordField = useRef<TextInputInstance>(null)
  const {method, errorField} = state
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
          onPress={goOn}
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
      <AddressField
        key={method}
        method={method}
        isInvalid={errorField === method}
        defaultValue={typed.current[method]}
        autoFocus={method === 'email' ? !typed.current.email : !state.phone}
        onChange={text => type(method, text)}
        onSubmit={() => passwordField.current?.focus()}
      />
      {asksForCode && (
        <>
          <FormField
            testID="codeInput"
            icon={Ticket}
            inputRef={codeField}
            label={t`Code that we sent you`}
            isLatin
            isInvalid={errorField === 'code'}
            defaultValue={typed.current.code}
            onChangeText={text => type('code', text)}
            autoComplete="one-time-code"
            textContentType="oneTimeCode"
            inputMode="numeric"
            returnKeyType="go"
            submitBehavior="submit"
            onSubmitEditing={goOn}
          />
          <SendAgain
            key={phoneCode.deadline}
            deadline={phoneCode.deadline}
            onPress={sendCodeAgain}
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
