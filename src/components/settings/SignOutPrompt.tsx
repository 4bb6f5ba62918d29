import {useLingui} from '@lingui/react/macro'
import type {DialogControl} from '@/components/Dialog'
import * as Prompt from '@/components/Prompt'
import {useSessionApi} from '@/state/session'

/** Asks before the current account is signed out. */
export function SignOutPrompt({control}: {control: DialogControl}) {
  const {t} = useLingui()
  const {logoutCurrentAccount} = useSessionApi()
  return (
    <Prompt.Basic
      control={control}
      title={t`Sign out?`}
      confirmButtonCta={t`Sign out`}
      onConfirm={() => logoutCurrentAccount('Settings')}
    />
  )
}
