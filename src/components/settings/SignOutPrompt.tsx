import {useLingui} from '@lingui/react/macro'
import {mayChangeAccount} from '@/base/account-scope'
import type {DialogControl} from '@/components/Dialog'
import * as Prompt from '@/components/Prompt'
import {hasUnsaid} from '@/state/account/unsaid'
import {useSession, useSessionApi} from '@/state/session'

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
  const {t} = useLingui()
  const did = useSession().currentAccount?.did
  if (!did || !hasUnsaid(did)) return null
  return (
    <Prompt.DescriptionText>
      {t`Something that you wrote has not gone out yet. It will be lost.`}
    </Prompt.DescriptionText>
  )
}
