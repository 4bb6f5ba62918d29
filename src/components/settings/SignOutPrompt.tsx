import {useLingui} from '@lingui/react/macro'
import {mayChangeAccount} from '@/base/account-scope'
import type {DialogControl} from '@/components/Dialog'
import * as Prompt from '@/components/Prompt'
import {useSessionApi} from '@/state/session'

/** Asks before the current account is signed out. */
export function SignOutPrompt({control}: {control: DialogControl}) {
  const {t} = useLingui()
  const {logoutCurrentAccount} = useSessionApi()
  const signOut = async () => {
    if (await mayChangeAccount(true)) logoutCurrentAccount('Settings')
  }
  return (
    <Prompt.Basic
      control={control}
      title={t`Sign out?`}
      confirmButtonCta={t`Sign out`}
      onConfirm={() => void signOut()}
    />
  )
}
