/*
 * Collects name, password and, if the service asks for it, a code, and hands them to `useSignIn`.
 * Name and password are written straight into the `typed` ref, while the code is state because its
 * field is controlled. The code field appears once `onCodeNeeded` has been called; the button and
 * the return key of the last fields then go through the same `onPressNext`.
 */
import {useLingui} from '@lingui/react/macro'
import {type RefObject, useRef, useState} from 'react'
import type {TextInputInstance} from 'react-native'
import type {ServiceDescription} from '@/atproto/lexicon/server'
import {QuietButton, SendButton} from '@/components/forms/buttons'
import {FormField, PasswordField} from '@/components/forms/FormField'
import {FormPage} from '@/components/forms/FormPage'
import {At_Stroke2_Corner0_Rounded as At} from '@/components/icons/At'
import {AuthFactorField} from './AuthFactorField'
import {HostingProvider} from './hosting/HostingProvider'
import {type Typed, useSignIn} from './useSignIn'

interface Props {
  /**
   * Owned by the caller and changed in place here, so the text is still there after a visit to the
   * password reset.
   */
  typed: RefObject<Typed>
  serviceUrl: string
  serviceDescription?: ServiceDescription
  onSelectServiceUrl: (address: string) => void
  onAttemptSuccess: () => void
  onAttemptFailed: () => void
  onPressForgotPassword: () => void
  /** For who came past the page that offers it. */
  onPressCreateAccount?: () => void
  onPressBack: () => void
}

/**
 * `attempt` gathers what is not named here, the description of the service and the two outcome
 * callbacks, and passes it on to `useSignIn`.
 */
export function LoginForm({
  typed,
  serviceUrl,
  onSelectServiceUrl,
  onPressForgotPassword,
  onPressCreateAccount,
  onPressBack,
  ...attempt
}: Props) {
  const {t} = useLingui()
  const [authFactorToken, setAuthFactorToken] = useState('')
  // Does not go back to false while the form is mounted, so the code field stays through later
  // attempts.
  const [isCodeNeeded, setIsCodeNeeded] = useState(false)
  const password = useRef<TextInputInstance>(null)
  const codeField = useRef<TextInputInstance>(null)
  const {isBusy, error, signIn} = useSignIn({
    ...attempt,
    typed,
    serviceUrl,
    // The first time the field is not mounted yet, so the focus call does nothing and the field
    // takes the focus by its own `autoFocus`. From the second time on the call moves the cursor
    // there.
    onCodeNeeded() {
      // Who overlooked the field is led there.
      codeField.current?.focus()
      setIsCodeNeeded(true)
    },
  })
  // On a first attempt the token is still empty, which is how the service gets to send a code.
  const onPressNext = () => signIn(authFactorToken)

  return (
    <FormPage
      testID="loginForm"
      title={t`Sign in`}
      error={error}
      onPressBack={onPressBack}
      footer={
        <SendButton
          testID="loginNextButton"
          label={t`Sign in`}
          isBusy={isBusy}
          onPress={onPressNext}
        />
      }
    >
      <FormField
        testID="loginUsernameInput"
        icon={At}
        label={t`Username, e-mail or phone number`}
        isLatin
        placeholder={t`Name, e-mail or phone`}
        defaultValue={typed.current.identifier}
        onChangeText={text => {
          // The field is uncontrolled: writing to the ref renders nothing. `autoFocus` matters at
          // mount, when an empty name puts the cursor here and a known one puts it in the password
          // field.
          typed.current.identifier = text
        }}
        autoFocus={!typed.current.identifier}
        autoComplete="username"
        textContentType="username"
        keyboardType="email-address"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => password.current?.focus()}
      />
      <PasswordField
        testID="loginPasswordInput"
        inputRef={password}
        label={t`Password`}
        defaultValue={typed.current.password}
        onChangeText={text => {
          typed.current.password = text
        }}
        autoFocus={!!typed.current.identifier}
        autoComplete="current-password"
        textContentType="password"
        returnKeyType="go"
        submitBehavior="submit"
        onSubmitEditing={onPressNext}
      />
      {isCodeNeeded && (
        <AuthFactorField
          inputRef={codeField}
          value={authFactorToken}
          onChange={setAuthFactorToken}
          onSubmit={onPressNext}
          onSendAgain={() => {
            // The new state arrives with the next render, so `onPressNext` would still send the
            // old code here. That is why the empty one is passed by hand.
            setAuthFactorToken('')
            // Without a code the service sends one.
            void signIn('')
          }}
        />
      )}
      <QuietButton
        testID="forgotPasswordButton"
        label={t`Forgot your password?`}
        onPress={onPressForgotPassword}
      />
      {onPressCreateAccount && (
        <QuietButton
          testID="createAnotherAccount"
          label={t`Create account`}
          onPress={onPressCreateAccount}
        />
      )}
      <HostingProvider serviceUrl={serviceUrl} onSelectServiceUrl={onSelectServiceUrl} />
    </FormPage>
  )
}
