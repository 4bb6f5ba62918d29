import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef} from 'react'
import {useOnce} from '@/base/useOnce'
import * as Dialog from '@/components/Dialog'
import * as Toast from '@/components/Toast'
import type {applyPlaybook} from '@/lib/business/api/playbooks'
import {cleanError} from '@/lib/errors/texts'
import {isShopAgeRefusal, withMirvakDob} from '@/state/age/dob-gate'
import {useTeamZone} from '@/state/bookings/queries/services/place-zone'
import {useApplyPlaybookMutation} from '@/state/business/queries/playbooks'
import {useSession} from '@/state/session'
import {PlaybookChooser} from './PlaybookChooser'

type Applied = Awaited<ReturnType<typeof applyPlaybook>>

interface Props {
  control: Dialog.DialogControl
  onApplied?: (playbookKey: string, made: Applied) => void
  /** It was closed, and nothing was applied. */
  onCancelled?: () => void
}

/** Sets the user's own store up from one of the ready-made businesses. */
export function PlaybookDialog({control, onApplied, onCancelled}: Props) {
  const {t} = useLingui()
  const did = useSession().currentAccount?.did ?? ''
  const {mutateAsync: apply} = useApplyPlaybookMutation()
  const {isBusy, once} = useOnce()
  const isDone = useRef(false)

  const use: OpenedProps['onUse'] = (playbookKey, ownerTimezone, close) =>
    once(async () => {
      try {
        const made = await withMirvakDob(did, () => apply({playbookKey, ownerTimezone}), {
          beforeAsk: close,
        })
        isDone.current = true
        Toast.show(tell(made))
        onApplied?.(playbookKey, made)
        close()
      } catch (error) {
        const isTooYoung = isShopAgeRefusal(error)
        Toast.showError(
          error,
          isTooYoung ? t`Selling is for people aged 18 and over.` : cleanError(error),
        )
      }
    })
  const tell = ({createdServiceIds, createdResourceIds}: Applied) => {
    const services = createdServiceIds.length
    const rooms = createdResourceIds.length
    if (!services && !rooms) return t`You have all of it already`
    const added = t`${plural(services, {one: '# service', other: '# services'})}`
    const who = t`${plural(rooms, {one: '# calendar', other: '# calendars'})}`
    return t`Added: ${added}, ${who}`
  }
  // An application can end after the dialog was closed: each opening begins anew.
  const begin = () => {
    isDone.current = false
  }
  const closed = () => {
    if (!isDone.current) onCancelled?.()
  }
  return (
    <Dialog.Outer control={control} onClose={closed} testID="playbookDialog">
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`Ready-made businesses`}>
        <Opened onOpen={begin} isBusy={isBusy} onUse={use} />
      </Dialog.ScrollableInner>
      <Dialog.Close />
    </Dialog.Outer>
  )
}

interface OpenedProps {
  onOpen: () => void
  isBusy: boolean
  onUse: (key: string, timeZone: string, close: () => void) => void
}

function Opened({onOpen, isBusy, onUse}: OpenedProps) {
  const {close} = Dialog.useDialogContext()
  const timeZone = useTeamZone()
  useEffect(onOpen, [])
  return <PlaybookChooser isBusy={isBusy} onUse={key => onUse(key, timeZone, close)} />
}
