import {useLingui} from '@lingui/react/macro'
import {type RefObject, useRef, useState} from 'react'
import {LayoutAnimation} from 'react-native'
import type {ServiceDescription} from '@/atproto/lexicon/server'
import {useLeaveSignal} from '@/base/useLeaveSignal'
import {IS_MIRVAK_V1} from '@/env/scope'
import {completeIdentifier, isNationalNumber, readIdentifier} from '@/lib/account/identifier'
import {failureOf} from '@/lib/account/login-failure'
import {logger} from '@/logger'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useSetActiveStarterPack} from '@/state/account/logged-out/starter-pack'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useRequestNotificationsPermission} from '@/state/notifications/push/network-hooks'
import {useSetHasCheckedForStarterPack} from '@/state/preferences'
import {type SessionAccount, useSessionApi} from '@/state/session'
import {useServiceErrorText} from './useServiceErrorText'

/** What was typed. It outlives the form, so that a look at another step loses nothing. */
export interface Typed {
  identifier: string
  password: string
  /** The saved account whose name stood there first. */
  account?: SessionAccount
}

interface Options {
  typed: RefObject<Typed>
  serviceUrl: string
  serviceDescription?: ServiceDescription
  /** The service has sent a code by e-mail, and waits for it. */
  onCodeNeeded: () => void
  onAttemptSuccess: () => void
  onAttemptFailed: () => void
}

const animateNextLayout = () => LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut)

/** Signs in with what was typed, and says why it didn't work. */
export function useSignIn(options: Options) {
  const {typed, serviceUrl, serviceDescription} = options
  const {onCodeNeeded, onAttemptSuccess, onAttemptFailed} = options
  const {t} = useLingui()
  const {login} = useSessionApi()
  const {setShowLoggedOut} = useLoggedOutViewControls()
  const setHasCheckedForStarterPack = useSetHasCheckedForStarterPack()
  const setActiveStarterPack = useSetActiveStarterPack()
  const askForPushes = useRequestNotificationsPermission()
  const serviceErrorText = useServiceErrorText()
  const [isBusy, setIsBusy] = useState(false)
  const [error, setError] = useState('')
  const startSignal = useLeaveSignal()
  // The guard must hold before the next redraw.
  const busy = useRef(false)

  const onFailure = (failure: unknown) => {
    const context = {error: String(failure)}
    const tell = (text: string) => {
      onAttemptFailed()
      setError(text)
    }
    switch (failureOf(failure)) {
      case 'code-needed':
        return onCodeNeeded()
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
    const {account} = typed.current
    const fields = {
      service: serviceUrl,
      identifier:
        // The saved name may be another since, or even another person's.
        account && identifier === readIdentifier(account.handle)
          ? account.did
          : completeIdentifier(identifier, serviceDescription?.availableUserDomains),
      password: typed.current.password,
      authFactorToken: code,
    }
    const left = startSignal()
    try {
      await login(fields, 'LoginForm', left)
    } catch (failure) {
      if (left.aborted) return
      animateNextLayout()
      busy.current = false
      setIsBusy(false)
      return onFailure(failure)
    }
    onAttemptSuccess()
    setShowLoggedOut(false)
    setHasCheckedForStarterPack(true)
    // It was for a new account, and is not for the next one.
    setActiveStarterPack(undefined)
    if (!IS_MIRVAK_V1) void askForPushes('Login')
  }
  return {isBusy, error, signIn}
}
