/*
 * Sends the code and the new password to the hosting service and moves on once it has agreed. Both
 * entries are checked here first, so a malformed code or an empty password costs no request. Two
 * refs live beside the state: one keeps a second press from sending again, the other remembers
 * that an earlier request may have worked although its answer was lost. That memory changes what
 * is said if the code is refused later.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import type {TextInputInstance} from 'react-native'
import {Agent} from '@/atproto/agent'
import {SendButton} from '@/components/forms/buttons'
import {FormField, PasswordField} from '@/components/forms/FormField'
import {FormPage} from '@/components/forms/FormPage'
import {Ticket_Stroke2_Corner0_Rounded as Ticket} from '@/components/icons/Ticket'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {normalizeCode} from '@/lib/account/email-code'
import {failureOf} from '@/lib/account/login-failure'
import {checkAndFormatResetCode} from '@/lib/account/reset-code'
import {kindOf} from '@/lib/errors/kinds'
import {logger} from '@/logger'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useAnalytics} from '@/state/analytics/analytics'
import {useServiceErrorText} from '../useServiceErrorText'
import {WriteToUs} from './WriteToUs'

interface Props {
  serviceUrl: string
  onPasswordSet: () => void
  onPressBack: () => void
}

/** Takes the code that was sent, and the new password. */
export function PasswordResetCodeForm({serviceUrl, onPasswordSet, onPressBack}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {metric} = useAnalytics()
  const serviceErrorText = useServiceErrorText()
  const [code, setCode] = useState('')
  const [password, setPassword] = useState('')
  const [isBusy, setIsBusy] = useState(false)
  const [error, setError] = useState('')
  const busy = useRef(false)
  /** An earlier press got no answer. */
  const isInDoubt = useRef(false)
  const passwordField = useRef<TextInputInstance>(null)

  const onPressNext = async () => {
    // The state isBusy changes only with the next render, so a second press before that would
    // still see false. The ref changes at once.
    if (busy.current) return
    // What is told stands where it was.
    dismissKeyboard()
    const token = checkAndFormatResetCode(code)
    if (!token) {
      // A malformed code counts as a failure in the metrics although nothing was sent; a missing
      // password below does not.
      metric('signin:passwordResetFailure', {})
      return setError(t`That is not a code from us. It looks like ABCDE-FGH23.`)
    }
    if (!password) return setError(t`Please enter a new password.`)
    setError('')
    busy.current = true
    setIsBusy(true)
    try {
      const agent = new Agent({service: serviceUrl})
      await agent.call('com.atproto.server.resetPassword', {token, password})
    } catch (failure) {
      logger.warn('Failed to set new password', {error: String(failure)})
      metric('signin:passwordResetFailure', {})
      // Released by hand, since only a failure may open the form again. After a success it stays
      // busy, so the spent code can't be sent twice while the next screen comes.
      busy.current = false
      setIsBusy(false)
      if (failureOf(failure) !== 'wrong-code') {
        // Once true it stays true for the life of this form: a later failure of another kind does
        // not undo the doubt about the earlier request.
        isInDoubt.current ||= ['offline', 'trouble'].includes(kindOf(failure) ?? '')
        return setError(serviceErrorText(failure))
      }
      const refusal = t`This code is not valid any more. Go back to ask for a new one.`
      const wayOn = t`Or sign in with the new password: it may hold already.`
      // Say the first press reaches the service, the password is set and the connection drops: the
      // failure is offline and the doubt is noted. The second press sends the same code, now
      // spent, and is refused. Only then is the way to the sign-in added; a code refused at the
      // first press gets the plain refusal.
      return setError(isInDoubt.current ? `${refusal} ${wayOn}` : refusal)
    }
    // Outside the try block, so an error thrown by the parent's callback is not reported as a
    // failed reset.
    onPasswordSet()
    metric('signin:passwordResetSuccess', {})
  }
  return (
    <FormPage
      testID="setNewPasswordForm"
      title={t`Enter the code`}
      error={error}
      onPressBack={onPressBack}
      footer={<SendButton label={t`Set the password`} isBusy={isBusy} onPress={onPressNext} />}
    >
      <Text style={[a.text_md, atoms.text_contrast_medium]}>
        <Trans>
          If there is an account with this address or number, a code is on its way to it.
        </Trans>
      </Text>
      <FormField
        testID="resetCodeInput"
        icon={Ticket}
        label={t`Code that we sent you`}
        isLatin
        placeholder="ABCDE-FGH23"
        value={code}
        onChangeText={text => setCode(normalizeCode(text))}
        autoFocus
        autoCapitalize="characters"
        autoComplete="one-time-code"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => passwordField.current?.focus()}
      />
      <PasswordField
        testID="newPasswordInput"
        inputRef={passwordField}
        label={t`New password`}
        value={password}
        onChangeText={setPassword}
        autoComplete="new-password"
        textContentType="newPassword"
        returnKeyType="go"
        submitBehavior="submit"
        onSubmitEditing={onPressNext}
      />
      <WriteToUs />
    </FormPage>
  )
}
