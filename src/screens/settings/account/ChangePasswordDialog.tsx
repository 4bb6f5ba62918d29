import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {type TextInputInstance, useWindowDimensions} from 'react-native'
import {useOnce} from '@/base/useOnce'
import * as Dialog from '@/components/Dialog'
import {QuietButton, SendButton} from '@/components/forms/buttons'
import {PasswordField} from '@/components/forms/FormField'
import {MIN_PASSWORD} from '@/lib/account/limits'
import {checkAndFormatResetCode} from '@/lib/account/reset-code'
import {validate} from '@/lib/strings/email-address'
import {phoneOfAccount} from '@/lib/strings/phone-number'
import {forceLTR} from '@/lib/strings/text'
import {logger} from '@/logger'
import {useChangePassword, useRequestPasswordReset} from '@/state/account/email/password'
import {useSession} from '@/state/session'
import {useTellFailure} from '@/state/shell/tell-failure'
import {ResendEmailText, TokenField} from '../email/code-field'
import {DialogPage, DonePage} from '../email/DialogPage'
import {useMailFailure} from '../email/useMailFailure'

enum Stages {
  RequestCode = 'RequestCode',
  ChangePassword = 'ChangePassword',
  Done = 'Done',
}

/** Sets a new password with a code that the account's service sends. */
export function ChangePasswordDialog({control}: {control: Dialog.DialogControl}) {
  const {height} = useWindowDimensions()
  return (
    <Dialog.Outer
      control={control}
      nativeOptions={{preventExpansion: true, minHeight: height / 2}}
      testID="changePasswordDialog"
    >
      <Dialog.Handle />
      <Inner />
    </Dialog.Outer>
  )
}

function Inner() {
  const {t} = useLingui()
  const email = useSession().currentAccount?.email ?? ''
  const failureText = useMailFailure()
  const {once} = useOnce()
  const [stage, setStage] = useState(Stages.RequestCode)
  const [staysSignedIn, setStaysSignedIn] = useState(true)
  const [code, setCode] = useState('')
  const [password, setPassword] = useState('')
  const [error, setError] = useState('')
  const {fail} = useTellFailure(setError)
  const passwordField = useRef<TextInputInstance>(null)
  const {mutateAsync: request, isPending: isRequesting} = useRequestPasswordReset()
  const {mutateAsync: change, isPending: isChanging} = useChangePassword()
  // An account that was made with a phone number gets its codes there.
  const address = forceLTR(phoneOfAccount(email) ?? email)

  const sendCode = async () => {
    setError('')
    if (!validate(email)) return setError(t`Your account has no address for a code yet.`)
    try {
      await request(email)
      setStage(Stages.ChangePassword)
    } catch (failure) {
      logger.error('Failed to request a password change', {safeMessage: String(failure)})
      fail(failure, failureText(failure, t`The code could not be sent. Please try again.`))
      throw failure
    }
  }
  const save = async () => {
    const token = checkAndFormatResetCode(code)
    if (!token) return setError(t`That is not a code from us. It looks like ABCDE-FGH23.`)
    if (password.length < MIN_PASSWORD) {
      return setError(t`The password needs 8 characters or more.`)
    }
    setError('')
    try {
      const answer = await change({token, password})
      setStaysSignedIn(answer.staysSignedIn)
      setStage(Stages.Done)
    } catch (failure) {
      logger.error('Failed to change the password', {safeMessage: String(failure)})
      fail(failure, failureText(failure, t`The password could not be changed. Please try again.`))
    }
  }

  switch (stage) {
    case Stages.RequestCode:
      return (
        <DialogPage
          title={t`A new password`}
          text={t`To be sure that it is you, we’ll send a code to ${address}.`}
          error={error}
          footer={
            <>
              <SendButton
                label={t`Send the code`}
                isBusy={isRequesting}
                onPress={() => once(() => sendCode().catch(() => undefined))}
              />
              <QuietButton
                label={t`I have a code already`}
                onPress={() => {
                  setError('')
                  setStage(Stages.ChangePassword)
                }}
              />
            </>
          }
        />
      )
    case Stages.ChangePassword:
      return (
        <DialogPage
          title={t`A new password`}
          text={t`Enter the code that went to ${address}. Other phones will ask for the new password when the app is next opened there.`}
          error={error}
          footer={
            <SendButton
              label={t`Set the password`}
              isBusy={isChanging}
              onPress={() => once(save)}
            />
          }
        >
          <TokenField
            value={code}
            onChangeText={setCode}
            onSubmitEditing={() => passwordField.current?.focus()}
          />
          <PasswordField
            testID="newPasswordField"
            inputRef={passwordField}
            label={t`New password`}
            value={password}
            onChangeText={setPassword}
            autoComplete="new-password"
            textContentType="newPassword"
            returnKeyType="go"
            submitBehavior="submit"
            onSubmitEditing={() => once(save)}
          />
          <ResendEmailText onPress={sendCode} />
        </DialogPage>
      )
    case Stages.Done:
      return (
        <DonePage
          title={t`Your password was changed`}
          text={
            staysSignedIn
              ? t`You stay signed in here. Other phones will ask for it when the app is next opened there.`
              : t`The app will soon ask you for it, to sign in again.`
          }
        />
      )
  }
}
