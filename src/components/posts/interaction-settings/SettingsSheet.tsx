import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import * as Dialog from '@/components/Dialog'

interface Props {
  control: Dialog.DialogControl
  /** There is something in it that must not be lost by a swipe. */
  stays?: boolean
  onClose?: () => void
  children: ReactNode
}

/** The sheet in which an author says who may reply and quote, of a post or of one being written. */
export function SettingsSheet({control, stays = false, onClose, children}: Props) {
  const {t} = useLingui()
  return (
    <Dialog.Outer
      control={control}
      onClose={onClose}
      nativeOptions={{preventExpansion: true, preventDismiss: stays}}
    >
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`Who can reply and quote`}>
        {children}
        <Dialog.Close />
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}
