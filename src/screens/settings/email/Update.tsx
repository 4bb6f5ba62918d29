/*
 * Changes the account's address in one or two rounds through the same submit. The first round
 * sends the new address; if the service answers 'tokenRequired', the reducer moves to the token
 * step and the next press sends the address again with the code. Once the change is through, a
 * verification code is requested and the Verify page takes over. Typing in the address field falls
 * back to the first round.
 */
import {useLingui} from '@lingui/react/macro'
import {useReducer} from 'react'
import {useOnce} from '@/base/useOnce'
import {SendButton} from '@/components/forms/buttons'
import {FormField} from '@/components/forms/FormField'
import {Envelope_Open_Stroke2_Corner0_Rounded as Envelope} from '@/components/icons/Envelope'
import {P} from '@/components/Text/Text'
import {useTheme} from '@/components/theme'
import {isValidCode} from '@/lib/account/email-code'
import {wait} from '@/lib/async/wait'
import {forceLTR} from '@/lib/strings/text'
import {logger} from '@/logger'
import {ScreenID} from '@/state/account/email/dialog'
import {
  useRequestEmailUpdate,
  useRequestEmailVerification,
  useUpdateEmail,
} from '@/state/account/email/requests'
import {useSession} from '@/state/session'
import {useTellFailure} from '@/state/shell/tell-failure'
import {BUSY_MS, ResendEmailText, TokenField} from './code-field'
import {DialogPage} from './DialogPage'
import type {ScreenProps} from './EmailDialog'
import {UPDATE, updateReducer} from './states'
import {useMailFailure} from './useMailFailure'

/** Takes a new address and, where the present one is confirmed, a code that was mailed to it. */
export function Update({request, showScreen}: ScreenProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {currentAccount} = useSession()
  const failureText = useMailFailure()
  const {isHere, fail} = useTellFailure()
  const {once} = useOnce()
  const [state, dispatch] = useReducer(updateReducer, UPDATE)
  const {mutateAsync: updateEmail} = useUpdateEmail()
  const {mutateAsync: requestCode} = useRequestEmailUpdate()
  const {mutateAsync: requestVerification} = useRequestEmailVerification()
  const {step, email, emailValid, token, mutationStatus, error} = state
  const present = currentAccount?.email ?? ''
  const address = forceLTR(present)

  const tell = (text: string) => dispatch({type: 'setError', error: text})
  // Serves submit and the resend link, so both failures are logged, shown on the page and passed
  // to fail in one way.
  const hasFailed = (failure: unknown) => {
    logger.error('EmailDialog: update email failed', {safeMessage: String(failure)})
    const text = failureText(failure, t`Your address could not be changed. Please try again.`)
    tell(text)
    fail(failure, text)
  }

  const submit = async () => {
    // The code is checked only where its field is shown; in the first round there is none to
    // check.
    if (step === 'token' && !isValidCode(token)) {
      return tell(t`That is not a code from us. It looks like ABCDE-FGH23.`)
    }
    // Clears an older error. The two checks below then end 'pending' through tell, as setError
    // sets the status to 'error'.
    dispatch({type: 'setMutationStatus', status: 'pending'})
    if (!emailValid) return tell(t`That is not an e-mail address. Please check it.`)
    if (email === present) return tell(t`This is your address already.`)
    try {
      const {status} = await wait(BUSY_MS, updateEmail({email, token}))
      // Not a failure: the page now asks for the code, and the status goes back to 'default' so
      // that the button works again.
      if (status === 'tokenRequired') {
        dispatch({type: 'setStep', step: 'token'})
        return dispatch({type: 'setMutationStatus', status: 'default'})
      }
    } catch (failure) {
      return hasFailed(failure)
    }
    // The button stays busy on 'success' too, until the page changes.
    dispatch({type: 'setMutationStatus', status: 'success'})
    // The address is changed by now, so a failed mail is no error here. It only makes hasCode
    // false, and Verify can then offer to send the code itself.
    const hasCode = await requestVerification().then(
      () => true,
      () => false,
    )
    // The rest of request goes along, so an onVerify from the page before is still called after
    // the detour.
    if (isHere()) showScreen({...request, id: ScreenID.Verify, hasCode})
  }

  return (
    <DialogPage
      title={t`Change your e-mail address`}
      text={present && t`It is ${address} now.`}
      error={error}
      footer={
        <SendButton
          testID="changeEmail"
          label={t`Change the address`}
          isBusy={mutationStatus === 'pending' || mutationStatus === 'success'}
          onPress={() => once(submit)}
        />
      }
    >
      <FormField
        testID="newEmailField"
        icon={Envelope}
        isLatin
        label={t`New e-mail address`}
        value={email}
        onChangeText={text => dispatch({type: 'setEmail', email: text})}
        autoFocus
        autoComplete="email"
        keyboardType="email-address"
        returnKeyType="go"
        submitBehavior="submit"
        onSubmitEditing={() => once(submit)}
      />
      {step === 'token' && (
        <>
          <P style={atoms.text_contrast_high}>
            {t`We have sent a code to ${address}, to be sure that it is you.`}
          </P>
          <TokenField
            value={token}
            onChangeText={code => dispatch({type: 'setToken', token: code})}
            onSubmitEditing={() => once(submit)}
          />
          <ResendEmailText
            onPress={() =>
              requestCode().catch(failure => {
                hasFailed(failure)
                // Without this, ResendEmailText would take the failure for a success and show its
                // check mark.
                throw failure
              })
            }
          />
        </>
      )}
    </DialogPage>
  )
}
