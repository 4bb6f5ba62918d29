import {useLingui} from '@lingui/react/macro'
import {StackActions} from '@react-navigation/native'
import type {AnyProfileView, StatusView} from '@/atproto/lexicon/actor'
import type {ExternalView} from '@/atproto/lexicon/embed'
import * as Dialog from '@/components/Dialog'
import {isInvalidHandle, sanitizeHandle} from '@/lib/strings/handles'
import {navigationRef} from '@/state/shell/navigation/ref'
import {LiveStatus} from './LiveStatus'

interface Props {
  control: Dialog.DialogControl
  profile: AnyProfileView
  status: Partial<StatusView>
  embed?: ExternalView
}

/** Where somebody is live now, outside of the app. */
export function LiveStatusDialog({control, profile, status, embed}: Props) {
  const {t} = useLingui()
  const {did, handle} = profile
  const name = isInvalidHandle(handle) ? did : handle
  const shown = sanitizeHandle(handle)
  const openProfile = () =>
    control.close(() => navigationRef.dispatch(StackActions.push('Profile', {name})))
  return (
    <Dialog.Outer control={control} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle difference={!!embed?.external.thumb} />
      <Dialog.ScrollableInner
        label={t`${shown} is live`}
        contentContainerStyle={{paddingTop: 0, paddingLeft: 0, paddingRight: 0}}
      >
        {embed && (
          <LiveStatus
            profile={profile}
            status={status}
            embed={embed}
            onPressOpenProfile={openProfile}
          />
        )}
        <Dialog.Close />
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}
