import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {useLeaveSignal} from '@/base/useLeaveSignal'
import * as Toast from '@/components/Toast'
import {normalizeCode} from '@/lib/account/email-code'
import {failureOf} from '@/lib/account/login-failure'
import {displayHandle} from '@/lib/strings/handles'
import {logger} from '@/logger'
import {useServiceErrorText} from '@/screens/account/Login/useServiceErrorText'
import {useHaptics} from '@/state/preferences/useHaptics'
import {type SessionAccount, useSessionApi} from '@/state/session'

interface Options {
  account: SessionAccount
  onSignedIn: () => void
  onCodeNeeded: () => void
}

/** The form of a saved account: it asks for the password, and for a code when its service does. */
export function useSignInAgain({account, onSignedIn, onCodeNeeded}: Options) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {login} = useSessionApi()
  const serviceErrorText = useServiceErrorText()
  const [password, setPassword] = useState('')
  const [code, setCode] = useState('')
  const [isCodeShown, setCodeShown] = useState(false)
  const [isBusy, setBusy] = useState(false)
  const [error, setError] = useState('')
  const startSignal = useLeaveSignal()
  // The guard must hold before the next redraw.
  const busy = useRef(false)

  const explain = (failure: unknown): string => {
    switch (failureOf(failure)) {
      case 'code-needed':
        setCodeShown(true)
        onCodeNeeded()
        return t`Enter the code from the e-mail that we have just sent you.`
      case 'wrong-code':
        return t`That code is not right. Please check it.`
      case 'wrong-credentials':
        return t`That password is not right.`
      case 'unreachable':
        return serviceErrorText(failure)
      default:
        logger.warn('island sign-in failed', {error: String(failure)})
        return serviceErrorText(failure)
    }
  }

  const submit = async () => {
    if (busy.current) return
    if (!password) return setError(t`Please enter your password.`)
    if (isCodeShown && !code) return setError(t`Please enter the code.`)
    busy.current = true
    setBusy(true)
    setError('')
    // The name may be another since, or even another person's.
    const {service, did: identifier} = account
    const left = startSignal()
    try {
      await login({service, identifier, password, authFactorToken: code}, 'SwitchAccount', left)
    } catch (failure) {
      if (left.aborted) return
      busy.current = false
      setBusy(false)
      haptic('Heavy')
      return setError(explain(failure))
    }
    haptic('Medium')
    const name = displayHandle(account.handle)
    Toast.show(t`Signed in as ${name}`)
    onSignedIn()
  }
  return {
    password,
    setPassword,
    code,
    setCode: (text: string) => setCode(normalizeCode(text)),
    isCodeShown,
    isBusy,
    error,
    submit,
  }
}
