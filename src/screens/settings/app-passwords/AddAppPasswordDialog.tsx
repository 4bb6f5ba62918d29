import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {useWindowDimensions, View} from 'react-native'
import type {AppPassword} from '@/atproto/lexicon/server'
import {PLACED, useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {CopyButton} from '@/components/controls/CopyButton'
import * as Dialog from '@/components/Dialog'
import {SendButton} from '@/components/forms/buttons'
import {FormField} from '@/components/forms/FormField'
import {Key_Stroke2_Corner2_Rounded as Key} from '@/components/icons/Key'
import {Admonition} from '@/components/notes/Admonition'
import {SettingsGroup, SettingsToggleRow} from '@/components/settings/settings-kit'
import {textOf} from '@/lib/errors/texts'
import {useAppPasswordCreateMutation} from '@/state/queries/app-passwords'
import {useTellFailure} from '@/state/shell/tell-failure'
import {DialogPage} from '../email/DialogPage'
import {DisplayableError, nameOf, useRandomName} from './names'

interface Props {
  control: Dialog.DialogControl
  /** The names that are in use. */
  passwords: string[]
}

export function AddAppPasswordDialog({control, passwords}: Props) {
  const {height} = useWindowDimensions()
  // The new password is shown here alone, and once: the sheet waits for it.
  const [isAwaited, setAwaited] = useState(false)
  return (
    <Dialog.Outer
      control={control}
      nativeOptions={{minHeight: height, preventDismiss: isAwaited}}
      testID="addAppPassword"
    >
      <Dialog.Handle />
      <CreateForm passwords={passwords} onAwaited={setAwaited} />
    </Dialog.Outer>
  )
}

type Created = AppPassword & {password: string}

interface FormProps extends Pick<Props, 'passwords'> {
  onAwaited: (isAwaited: boolean) => void
}

function CreateForm({passwords, onAwaited}: FormProps) {
  const {t} = useLingui()
  const randomName = useRandomName()
  const [name, setName] = useState(randomName)
  const [privileged, setPrivileged] = useState(false)
  const [error, setError] = useState('')
  const {fail} = useTellFailure(setError)
  const [created, setCreated] = useState<Created>()
  const {isBusy, once} = useOnce()
  const {mutateAsync} = useAppPasswordCreateMutation()
  const isAwaited = isBusy && !created
  useEffect(() => {
    onAwaited(isAwaited)
    return () => onAwaited(false)
  }, [isAwaited, onAwaited])
  if (created) return <Result created={created} />

  // A second press must not ask again: the refusal would take the place of the password.
  const create = async () => {
    setError('')
    try {
      setCreated(await mutateAsync({name: nameOf(name, passwords), privileged}))
      return PLACED
    } catch (failure) {
      const isForPeople = failure instanceof DisplayableError
      fail(
        failure,
        isForPeople
          ? failure.message
          : textOf(failure, t`It could not be created. Please try again.`),
      )
    }
  }
  return (
    <DialogPage
      title={t`New app password`}
      text={t`Give each app a password of its own. Then you can remove one without changing the others.`}
      error={error}
    >
      <FormField
        testID="appPasswordName"
        icon={Key}
        label={t`Name`}
        value={name}
        onChangeText={setName}
        returnKeyType="go"
        submitBehavior="submit"
        onSubmitEditing={() => once(create)}
      />
      <SettingsGroup>
        <SettingsToggleRow
          testID="appPasswordPrivileged"
          title={t`Open my messages`}
          subtitle={t`The app can read and write them, too.`}
          value={privileged}
          onChange={setPrivileged}
        />
      </SettingsGroup>
      <SendButton
        testID="createAppPassword"
        label={t`Create`}
        isBusy={isBusy}
        onPress={() => once(create)}
      />
    </DialogPage>
  )
}

function Result({created: {name, password}}: {created: Created}) {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  return (
    <DialogPage
      title={t`Your app password`}
      text={t`Enter it in the other app, in place of your own password.`}
    >
      <CopyButton testID="newAppPassword" label={name} value={password} />
      <Admonition type="warning">
        {t`Copy it now. For your safety it won’t be shown again.`}
      </Admonition>
      <View>
        <Button label={t`Done`} size="large" color="secondary" onPress={() => close()}>
          <ButtonText>{t`Done`}</ButtonText>
        </Button>
      </View>
    </DialogPage>
  )
}
