import {Trans, useLingui} from '@lingui/react/macro'
import {type RefObject, useRef, useState} from 'react'
import {LayoutAnimation, type TextInputInstance} from 'react-native'
import type {ServiceDescription} from '@/atproto/lexicon/server'
import {QuietButton, SendButton} from '@/components/forms/buttons'
import {FormField, PasswordField} from '@/components/forms/FormField'
import {FormPage} from '@/components/forms/FormPage'
import {At_Stroke2_Corner0_Rounded as At} from '@/components/icons/At'
import {Ticket_Stroke2_Corner0_Rounded as Ticket} from '@/components/icons/Ticket'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {IS_MIRVAK_V1} from '@/env/scope'
import {normalizeCode} from '@/lib/account/email-code'
import {completeIdentifier, isNationalNumber, readIdentifier} from '@/lib/account/identifier'
import {failureOf} from '@/lib/account/login-failure'
import {logger} from '@/logger'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useSetHasCheckedForStarterPack} from '@/state/account/logged-out/used-starter-packs'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useRequestNotificationsPermission} from '@/state/notifications/push/network-hooks'
import {useSessionApi} from '@/state/session'
import {HostingProvider} from './hosting/HostingProvider'
import {useServiceErrorText} from './useServiceErrorText'

/** What was typed. It outlives the form, so that a look at another step loses nothing. */
export interface Typed {
  identifier: string
  password: string
}

interface Props {
  typed: RefObject<Typed>
  serviceUrl: string
  serviceDescription?: ServiceDescription
  onSelectServiceUrl: (address: string) => void
  onAttemptSuccess: () => void
  onAttemptFailed: () => void
  onPressForgotPassword: () => void
  onPressBack: () => void
}

const animateNextLayout = () => LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut)

export function LoginForm({
  typed,
  serviceUrl,
  serviceDescription,
  onSelectServiceUrl,
  onAttemptSuccess,
  onAttemptFailed,
  onPressForgotPassword,
  onPressBack,
}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {login} = useSessionApi()
  const {setShowLoggedOut} = useLoggedOutViewControls()
  const setHasCheckedForStarterPack = useSetHasCheckedForStarterPack()
  const askForPushes = useRequestNotificationsPermission()
  const serviceErrorText = useServiceErrorText()
  const [authFactorToken, setAuthFactorToken] = useState('')
  const [isCodeNeeded, setIsCodeNeeded] = useState(false)
  const [isBusy, setIsBusy] = useState(false)
  const [error, setError] = useState('')
  // The guard must hold before the next redraw.
  const busy = useRef(false)
  const password = useRef<TextInputInstance>(null)
  const codeField = useRef<TextInputInstance>(null)

  const onFailure = (failure: unknown) => {
    const context = {error: String(failure)}
    const tell = (text: string) => {
      onAttemptFailed()
      setError(text)
    }
    switch (failureOf(failure)) {
      case 'code-needed':
        // Who overlooked the field is led there.
        codeField.current?.focus()
        return setIsCodeNeeded(true)
      case 'wrong-code':
        logger.debug('Failed to login due to invalid 2fa token', context)
        return tell(t`That code is not right. Please check it.`)
      case 'wrong-credentials':
        logger.debug('Failed to login due to invalid credentials', context)
        return tell(
          isNationalNumber(readIdentifier(typed.current.identifier))
            ? t`Please enter the phone number with its country code, like +212.`
            : t`The username or the password is not right.`,
        )
      case 'unreachable':
        logger.warn('Failed to login due to network error', context)
        return tell(serviceErrorText(failure))
      default:
        logger.warn('Failed to login', context)
        return tell(serviceErrorText(failure))
    }
  }

  const signIn = async (code: string) => {
    if (busy.current) return
    dismissKeyboard()
    animateNextLayout()
    setError('')
    const identifier = readIdentifier(typed.current.identifier)
    if (!identifier) return setError(t`Please enter your username, e-mail address or phone number.`)
    if (!typed.current.password) return setError(t`Please enter your password.`)
    busy.current = true
    setIsBusy(true)
    try {
      await login(
        {
          service: serviceUrl,
          identifier: completeIdentifier(identifier, serviceDescription?.availableUserDomains),
          password: typed.current.password,
          authFactorToken: code,
        },
        'LoginForm',
      )
    } catch (failure) {
      animateNextLayout()
      busy.current = false
      setIsBusy(false)
      return onFailure(failure)
    }
    onAttemptSuccess()
    setShowLoggedOut(false)
    setHasCheckedForStarterPack(true)
    if (!IS_MIRVAK_V1) void askForPushes('Login')
  }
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
        placeholder={t`Name, e-mail or phone`}
        defaultValue={typed.current.identifier}
        onChangeText={text => {
          typed.current.identifier = text
        }}
        autoFocus={!typed.current.identifier}
        autoComplete="username"
        textContentType="username"
        keyboardType="email-address"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => password.current?.focus()}
        style={{writingDirection: 'ltr'}}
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
        <>
          <FormField
            testID="loginAuthFactorTokenInput"
            inputRef={codeField}
            icon={Ticket}
            label={t`Code from your e-mail`}
            value={authFactorToken}
            onChangeText={text => setAuthFactorToken(normalizeCode(text))}
            autoFocus
            autoCapitalize="characters"
            autoComplete="one-time-code"
            textContentType="oneTimeCode"
            returnKeyType="go"
            submitBehavior="submit"
            onSubmitEditing={onPressNext}
            style={{writingDirection: 'ltr'}}
          />
          <Text style={[a.text_sm, atoms.text_contrast_medium]}>
            <Trans>We have just sent you an e-mail with a code, to be sure that it is you.</Trans>
          </Text>
          <QuietButton
            label={t`Send a new code`}
            onPress={() => {
              setAuthFactorToken('')
              // Without a code the service sends one.
              void signIn('')
            }}
          />
        </>
      )}
      <QuietButton
        testID="forgotPasswordButton"
        label={t`Forgot your password?`}
        onPress={onPressForgotPassword}
      />
      <HostingProvider serviceUrl={serviceUrl} onSelectServiceUrl={onSelectServiceUrl} />
    </FormPage>
  )
}
