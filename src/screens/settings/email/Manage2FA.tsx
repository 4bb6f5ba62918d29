/*
 * Lets a signed-in user switch the mailed sign-in code on or off, and sends anyone whose address
 * is not confirmed to confirm it first. Manage2FA picks one of two pages and holds to that pick.
 * Turning off takes two steps: a mailed code is requested, then typed and sent with the change,
 * with the progress kept in disableReducer. Turning on is one request without a code, so a small
 * local state will do. Both pages end in a status of 'success', which shows the done page and
 * starts the timer that closes the dialog.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useLayoutEffect, useReducer, useState} from 'react'
import {useOnce} from '@/base/useOnce'
import * as Dialog from '@/components/Dialog'
import {SendButton} from '@/components/forms/buttons'
import {isValidCode} from '@/lib/account/email-code'
import {timeout, wait} from '@/lib/async/wait'
import {forceLTR} from '@/lib/strings/text'
import {logger} from '@/logger'
import {useAccountEmailState} from '@/state/account/email/account-state'
import {ScreenID} from '@/state/account/email/dialog'
import {useManageEmail2FA, useRequestEmailUpdate} from '@/state/account/email/requests'
import {useSession} from '@/state/session'
import {useTellFailure} from '@/state/shell/tell-failure'
import {BUSY_MS, ResendEmailText, TokenField} from './code-field'
import {DialogPage, DonePage} from './DialogPage'
import type {ScreenProps} from './EmailDialog'
import {DISABLE, disableReducer, type Status} from './states'
import {useMailFailure} from './useMailFailure'

/** Turns the code at sign-in on or off. It goes to the account's address, which must be confirmed. */
export function Manage2FA({showScreen}: Pick<ScreenProps, 'showScreen'>) {
  const {t} = useLingui()
  const {isEmailVerified, email2FAEnabled} = useAccountEmailState()
  // What was chosen stays, whatever it changes.
  const [mode] = useState(email2FAEnabled ? 'disable' : 'enable')
  // An effect event sees the showScreen of the latest render, so the effect below need not list it
  // and runs again only when isEmailVerified changes.
  const confirmFirst = useEffectEvent(() =>
    showScreen({
      id: ScreenID.Verify,
      instructions: [
        t`The code at sign-in goes to your e-mail address. Confirm the address first.`,
      ],
      // Comes back here once the address is confirmed, so the detour does not lose the page that
      // was asked for.
      onVerify: () => showScreen({id: ScreenID.Manage2FA}),
    }),
  )
  // A layout effect runs before the screen is painted, so the empty page that is returned
  // meanwhile does not flash up.
  useLayoutEffect(() => {
    if (!isEmailVerified) confirmFirst()
  }, [isEmailVerified])
  if (!isEmailVerified) return null
  return mode === 'disable' ? <Disable /> : <Enable />
}

/** What has been done shows for a moment. Its timer ends with the page, or it would close the next one. */
function useCloseAfter(isDone: boolean) {
  const {close} = Dialog.useDialogContext()
  // The timer calls the latest close, and a new close from a re-render does not restart the
  // countdown.
  const leave = useEffectEvent(() => close())
  useEffect(() => {
    if (!isDone) return
    const timer = setTimeout(() => leave(), BUSY_MS)
    return () => clearTimeout(timer)
  }, [isDone])
}

export function Disable() {
  const {t} = useLingui()
  const address = forceLTR(useSession().currentAccount?.email ?? '')
  const failureText = useMailFailure()
  const {isHere, fail} = useTellFailure()
  const {once} = useOnce()
  const [{step, emailStatus, tokenStatus, error}, dispatch] = useReducer(disableReducer, DISABLE)
  const [token, setToken] = useState('')
  const {mutateAsync: requestCode} = useRequestEmailUpdate()
  const {mutateAsync: manage} = useManageEmail2FA()
  useCloseAfter(tokenStatus === 'success')

  // Shows and reports its own failure, then throws it again: send turns that into false, and
  // ResendEmailText needs it to leave out its check mark.
  const mailCode = async () => {
    try {
      await requestCode()
    } catch (failure) {
      logger.error('Manage2FA: email update code request failed', {safeMessage: String(failure)})
      const text = failureText(failure, t`The e-mail could not be sent. Please try again.`)
      dispatch({type: 'setError', error: text})
      fail(failure, text)
      throw failure
    }
  }
  // Goes from 'pending' to 'success' and then on to the token step. The pause before the last move
  // gives the label “Sent” its moment.
  const send = async () => {
    dispatch({type: 'setEmailStatus', status: 'pending'})
    const isSent = await wait(BUSY_MS, mailCode()).then(
      () => true,
      () => false,
    )
    // mailCode has already set the error, which also took emailStatus out of 'pending', so the
    // button can be pressed again.
    if (!isSent) return
    dispatch({type: 'setEmailStatus', status: 'success'})
    await timeout(BUSY_MS)
    // The dialog may have been left during the pause.
    if (isHere()) dispatch({type: 'setStep', step: 'token'})
  }
  const submit = async () => {
    // A code of the wrong shape is turned down here, without a request.
    if (!isValidCode(token)) {
      const text = t`That is not a code from us. It looks like ABCDE-FGH23.`
      return dispatch({type: 'setError', error: text})
    }
    dispatch({type: 'setTokenStatus', status: 'pending'})
    try {
      await wait(BUSY_MS, manage({enabled: false, token}))
      // This one status shows DonePage and starts the timer in useCloseAfter.
      dispatch({type: 'setTokenStatus', status: 'success'})
    } catch (failure) {
      logger.error('Manage2FA: disable email 2FA failed', {safeMessage: String(failure)})
      const text = failureText(failure, t`The setting could not be changed. Please try again.`)
      // Ends 'pending' as well. The typed code lives outside the reducer, so it is still in the
      // field for another try.
      dispatch({type: 'setError', error: text})
      fail(failure, text)
    }
  }

  if (tokenStatus === 'success') {
    return <DonePage title={t`No more codes`} text={t`Your password is enough now.`} closes />
  }
  const isRequest = step === 'request'
  return (
    <DialogPage
      title={t`Turn off the code at sign-in`}
      text={
        isRequest
          ? t`To be sure that it is you, we’ll send a code to ${address}.`
          : t`We have sent a code to ${address}. Enter it here.`
      }
      error={error}
      footer={
        isRequest ? (
          <SendButton
            label={emailStatus === 'success' ? t`Sent` : t`Send the code`}
            isBusy={emailStatus === 'pending'}
            onPress={() => once(send)}
          />
        ) : (
          <SendButton
            label={t`Turn off`}
            isBusy={tokenStatus === 'pending'}
            onPress={() => once(submit)}
          />
        )
      }
    >
      {!isRequest && (
        <>
          <TokenField value={token} onChangeText={setToken} onSubmitEditing={() => once(submit)} />
          <ResendEmailText onPress={mailCode} />
        </>
      )}
    </DialogPage>
  )
}

export function Enable() {
  const {t} = useLingui()
  const address = forceLTR(useSession().currentAccount?.email ?? '')
  const failureText = useMailFailure()
  const {fail} = useTellFailure()
  const {once} = useOnce()
  // Each setState replaces the whole object, so a new 'pending' drops the old error without
  // clearing it by name.
  const [{status, error}, setState] = useState<{status: Status; error?: string}>({
    status: 'default',
  })
  const {mutateAsync: manage} = useManageEmail2FA()
  useCloseAfter(status === 'success')

  const submit = async () => {
    setState({status: 'pending'})
    try {
      await wait(BUSY_MS, manage({enabled: true}))
      setState({status: 'success'})
    } catch (failure) {
      logger.error('Manage2FA: enable email 2FA failed', {safeMessage: String(failure)})
      const text = failureText(failure, t`The setting could not be changed. Please try again.`)
      setState({status: 'error', error: text})
      fail(failure, text)
    }
  }

  if (status === 'success') {
    return (
      <DonePage
        title={t`The code at sign-in is on`}
        text={t`From now on, a new sign-in needs a code from your e-mail, too.`}
        closes
      />
    )
  }
  return (
    <DialogPage
      title={t`A code at sign-in`}
      text={t`Whoever signs in with your password then also needs a code that we send to ${address}.`}
      error={error}
      footer={
        <SendButton label={t`Turn on`} isBusy={status === 'pending'} onPress={() => once(submit)} />
      }
    />
  )
}
