/*
 * Confirms the account's address, either by a typed code or by the link in the mail, which is
 * noticed through useOnEmailVerified. The steps go from 'start' to 'token' to 'success', and the
 * first one depends on what is known when the page opens. Both ways of confirming end in finish,
 * and the isConfirming flag keeps them from doing so twice for one code. Whoever wants another
 * address goes to the Update page, which gets the same request under its own id.
 */
import {useLingui} from '@lingui/react/macro'
import {useReducer, useRef} from 'react'
import {useOnce} from '@/base/useOnce'
import {QuietButton, SendButton} from '@/components/forms/buttons'
import {isValidCode} from '@/lib/account/email-code'
import {wait} from '@/lib/async/wait'
import {forceLTR} from '@/lib/strings/text'
import {logger} from '@/logger'
import {useAccountEmailState, useOnEmailVerified} from '@/state/account/email/account-state'
import {ScreenID} from '@/state/account/email/dialog'
import {useConfirmEmail, useRequestEmailVerification} from '@/state/account/email/requests'
import {useSession} from '@/state/session'
import {useTellFailure} from '@/state/shell/tell-failure'
import {BUSY_MS, ResendEmailText, TokenField} from './code-field'
import {DialogPage, DonePage} from './DialogPage'
import type {ScreenProps} from './EmailDialog'
import {verifyFrom, verifyReducer} from './states'
import {useMailFailure} from './useMailFailure'

/** Mails a code to the account's address, and takes it. The link in the same mail does as well. */
export function Verify({request, showScreen}: ScreenProps) {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  const {isEmailVerified} = useAccountEmailState()
  const failureText = useMailFailure()
  const {isHere, fail} = useTellFailure()
  const {once} = useOnce()
  // A confirmed address comes first, even if a code was sent. With hasCode, as Update passes it
  // after a mail went out, the page opens at the code field; otherwise it offers to send one.
  const begin = isEmailVerified ? 'success' : request.hasCode ? 'token' : 'start'
  // verifyFrom runs for the first render only. A later change of isEmailVerified does not move the
  // step; finish does that.
  const [state, dispatch] = useReducer(verifyReducer, begin, verifyFrom)
  const {mutateAsync: requestCode} = useRequestEmailVerification()
  const {mutateAsync: confirm} = useConfirmEmail()
  // A ref, because the callback below must see the change at once, without a render in between.
  const isConfirming = useRef(false)
  const {step, token, mutationStatus, error} = state
  const address = forceLTR(currentAccount?.email ?? '')

  // onVerify comes last, as it may show another page: Manage2FA uses it to return to itself.
  const finish = () => {
    if (!isHere()) return
    dispatch({type: 'setStep', step: 'success'})
    request.onVerify?.()
  }
  useOnEmailVerified(() => {
    // While submit waits for its own code, the news of the confirmed address is left to it;
    // otherwise finish could run here and again after the wait.
    if (!isConfirming.current) finish()
  })

  const mailCode = async () => {
    try {
      await requestCode()
    } catch (failure) {
      logger.error('EmailDialog: sending verification email failed', {safeMessage: String(failure)})
      const text = failureText(failure, t`The e-mail could not be sent. Please try again.`)
      dispatch({type: 'setError', error: text})
      fail(failure, text)
      // send and ResendEmailText both learn from the rejection that no mail went out.
      throw failure
    }
  }
  const send = async () => {
    dispatch({type: 'setMutationStatus', status: 'pending'})
    const isSent = await wait(BUSY_MS, mailCode()).then(
      () => true,
      () => false,
    )
    // setStep also resets the status, which ends 'pending'. After a failure, setError has done so
    // already.
    if (isSent) dispatch({type: 'setStep', step: 'token'})
  }
  const submit = async () => {
    if (!isValidCode(token)) {
      const text = t`That is not a code from us. It looks like ABCDE-FGH23.`
      return dispatch({type: 'setError', error: text})
    }
    dispatch({type: 'setMutationStatus', status: 'pending'})
    isConfirming.current = true
    try {
      await wait(BUSY_MS, confirm({token}))
      finish()
    } catch (failure) {
      // From here on, a tap on the link in the mail can finish the page again.
      isConfirming.current = false
      logger.error('EmailDialog: confirming email failed', {safeMessage: String(failure)})
      const text = failureText(failure, t`Your address could not be confirmed. Please try again.`)
      dispatch({type: 'setError', error: text})
      fail(failure, text)
    }
  }

  if (step === 'success') return <DonePage title={t`Your address is confirmed`} text={address} />
  const isBusy = mutationStatus === 'pending'
  return (
    <DialogPage
      title={t`Confirm your e-mail address`}
      instructions={request.instructions}
      text={
        step === 'start'
          ? t`We’ll send a code to ${address}. With a confirmed address you can always get back in.`
          : t`We have sent a code to ${address}. Enter it here, or tap the link in the e-mail.`
      }
      error={error}
      footer={
        step === 'start' ? (
          <>
            <SendButton label={t`Send the code`} isBusy={isBusy} onPress={() => once(send)} />
            <QuietButton
              label={t`I have a code already`}
              onPress={() => dispatch({type: 'setStep', step: 'token'})}
            />
            <QuietButton
              label={t`Use another address`}
              onPress={() => showScreen({...request, id: ScreenID.Update})}
            />
          </>
        ) : (
          <SendButton label={t`Confirm`} isBusy={isBusy} onPress={() => once(submit)} />
        )
      }
    >
      {step === 'token' && (
        <>
          <TokenField
            value={token}
            onChangeText={code => dispatch({type: 'setToken', token: code})}
            onSubmitEditing={() => once(submit)}
          />
          <ResendEmailText onPress={mailCode} />
        </>
      )}
    </DialogPage>
  )
}
