import {useEffect, useRef, useState} from 'react'
import {attempt} from '@/base/attempt'
import {PhoneSignupError} from '@/lib/account/api/phone-code'
import {usePhoneProof} from '@/state/account/phone-proof'
import {usePreemptivelyCompleteActivePolicyUpdate} from '@/state/first-run-notices/policy-update'
import type {SignupAction} from '../state'
import {useInfoTexts} from './texts'

interface Options {
  /** Whether the account is still to be made with a phone number. */
  isWanted: boolean
  dispatch: (action: SignupAction) => void
  /** What was typed belongs to the code before. */
  clearCode: () => void
  focusCode: () => void
  /** The password as it stands in its field at that moment. */
  readPassword: () => string
}

/** Proves that a phone number belongs to whoever signs up with it. */
export function usePhoneCode({isWanted, dispatch, clearCode, focusCode, readPassword}: Options) {
  const {sendErrorText, checkErrorText} = useInfoTexts()
  const completePolicyUpdate = usePreemptivelyCompleteActivePolicyUpdate()
  const proof = usePhoneProof()
  const [isShownBusy, setIsShownBusy] = useState(false)
  // The guard must hold before the next redraw.
  const busy = useRef(false)
  const isAwaited = useRef(false)
  useEffect(() => {
    isAwaited.current = isWanted
    return () => {
      isAwaited.current = false
    }
  }, [isWanted])

  /** An answer is kept, but leads nowhere once somebody left the step or chose to sign up by e-mail. */
  const run = async <T>(
    ask: () => Promise<T>,
    onDone: (answer: T) => void,
    onFailed: (code?: string) => void,
  ) => {
    if (busy.current) return
    busy.current = true
    setIsShownBusy(true)
    await attempt(
      async () => {
        onDone(await ask())
      },
      error => {
        if (isAwaited.current) onFailed(error instanceof PhoneSignupError ? error.code : undefined)
      },
    )
    busy.current = false
    setIsShownBusy(false)
  }

  const sendCode = (number: string) =>
    run(
      () => proof.send(number),
      () => {
        if (!isAwaited.current) return
        dispatch({type: 'clearError'})
        // At once: what comes by then is the new one.
        clearCode()
        setTimeout(focusCode, 150)
      },
      (code = '') => dispatch({type: 'setError', value: sendErrorText(code), field: 'phone'}),
    )

  const checkCode = async (code: string) => {
    const number = proof.sentTo
    if (!number) return
    await run(
      () => proof.check(number, code),
      ticket => {
        dispatch({type: 'setPhoneTicket', value: ticket})
        if (!isAwaited.current) return
        dispatch({type: 'setPassword', value: readPassword()})
        completePolicyUpdate()
        dispatch({type: 'next'})
      },
      (failure = 'WRONG_CODE') =>
        dispatch({type: 'setError', value: checkErrorText(failure), field: 'code'}),
    )
  }
  return {
    sendCode,
    checkCode,
    sentTo: proof.sentTo,
    deadline: proof.deadline,
    isShownBusy,
    isBusy: () => busy.current,
  }
}
