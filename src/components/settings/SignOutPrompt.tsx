import {useLingui} from '@lingui/react/macro'
import {mayChangeAccount} from '@/base/account-scope'
import type {DialogControl} from '@/components/Dialog'
import * as Prompt from '@/components/Prompt'
import {useSessionApi} from '@/state/session'
import {useWhatIsLost} from './useWhatIsLost'

/** Asks before the current account is signed out. */
export function SignOutPrompt({control}: {control: DialogControl}) {
  const {t} = useLingui()
  const {logoutCurrentAccount} = useSessionApi()
  const signOut = async () => {
    if (await mayChangeAccount(true)) logoutCurrentAccount('Settings')
  }
  return (
    <Prompt.Outer control={control} testID="confirmModal">
      <Prompt.Content>
        <Prompt.TitleText>{t`Sign out?`}</Prompt.TitleText>
        <WhatIsLost />
      </Prompt.Content>
      <Prompt.Actions>
        <Prompt.Action cta={t`Sign out`} onPress={() => void signOut()} testID="confirmBtn" />
        <Prompt.Cancel />
      </Prompt.Actions>
    </Prompt.Outer>
  )
}

/** By itself, so that it looks when the question is asked. */
function WhatIsLost() {
  const lost = useWhatIsLost()()
  return lost && <Prompt.DescriptionText>{lost}</Prompt.DescriptionText>
}
