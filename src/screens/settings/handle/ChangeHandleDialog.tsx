/*
 * Shows a dialog in which the account gets another username, by a form for a name of the service
 * or one for an own domain. Pages keeps which form is open and whether a change went through. The
 * forms make the change themselves and only report it by onChanged; from then on a message takes
 * the place of both.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useWindowDimensions} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import * as SegmentedControl from '@/components/forms/SegmentedControl'
import {Admonition} from '@/components/notes/Admonition'
import {displayHandle} from '@/lib/strings/handles'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {useSimpleVerificationState} from '@/state/people/verification'
import {useSession} from '@/state/session'
import {DialogPage} from '../email/DialogPage'
import {SuccessMessage} from './messages'
import {OwnHandlePage} from './OwnHandlePage'
import {ProvidedHandlePage} from './ProvidedHandlePage'

/** Gives the account another username: one of its service's, or a domain of its owner's. */
export function ChangeHandleDialog({control}: {control: Dialog.DialogControl}) {
  // On native, the sheet is asked to be at least as tall as the window, whatever the form in it
  // needs.
  const {height} = useWindowDimensions()
  return (
    <Dialog.Outer control={control} nativeOptions={{minHeight: height}} testID="changeHandleDialog">
      <Dialog.Handle />
      <Pages />
    </Dialog.Outer>
  )
}

/**
 * Rendered inside Dialog.Outer, because useDialogContext has to find this dialog.
 */
function Pages() {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  const profile = useCurrentAccountProfile()
  const {role} = useSimpleVerificationState({profile})
  const {close} = Dialog.useDialogContext()
  // Switching unmounts the other form, so what was typed there is gone on the way back.
  const [page, setPage] = useState<'provided' | 'own'>('provided')
  const [isChanged, setIsChanged] = useState(false)
  // The profile's handle wins over the session's. The message after a change shows this value too,
  // not what was typed, so it names whatever these two hold by then.
  const present = displayHandle(profile?.handle ?? currentAccount?.handle ?? '')
  const title = t`Change your username`
  // Takes the forms, the switch and the warning off the page, so a finished change cannot be sent
  // again from here.
  if (isChanged) {
    return (
      <DialogPage title={title}>
        <SuccessMessage text={t`You are ${present} now.`} />
        <Button label={t`Done`} size="large" color="primary" onPress={() => close()}>
          <ButtonText>{t`Done`}</ButtonText>
        </Button>
      </DialogPage>
    )
  }
  const showChanged = () => setIsChanged(true)
  return (
    <DialogPage
      title={title}
      text={t`You are ${present}. After a change, links with this name no longer work.`}
    >
      {role === 'verified' && (
        <Admonition type="warning">
          {t`You are verified under this username. When you change it, your verification ends.`}
        </Admonition>
      )}
      <SegmentedControl.Root label={t`Kind of username`} value={page} onChange={setPage}>
        <SegmentedControl.Item testID="providedHandle" value="provided" label={t`A name here`}>
          <SegmentedControl.ItemText>{t`A name here`}</SegmentedControl.ItemText>
        </SegmentedControl.Item>
        <SegmentedControl.Item testID="ownHandle" value="own" label={t`My own domain`}>
          <SegmentedControl.ItemText>{t`My own domain`}</SegmentedControl.ItemText>
        </SegmentedControl.Item>
      </SegmentedControl.Root>
      {page === 'provided' ? (
        <ProvidedHandlePage onChanged={showChanged} goToOwnHandle={() => setPage('own')} />
      ) : (
        <OwnHandlePage onChanged={showChanged} />
      )}
    </DialogPage>
  )
}
