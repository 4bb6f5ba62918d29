import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {SettingsGroup, SettingsToggleRow} from '@/components/settings/settings-kit'
import {ensureCloudConsent, hasCloudConsent, withdrawCloudConsent} from '@/state/assistant/consent'

/** Whether what the user asks may go to the servers. What was allowed once can be taken back here. */
export function CloudConsentRow() {
  const {t} = useLingui()
  const [isAllowed, setAllowed] = useState(hasCloudConsent)
  const change = async (isWanted: boolean) => {
    if (!isWanted) withdrawCloudConsent()
    setAllowed(isWanted && (await ensureCloudConsent()))
  }
  return (
    <SettingsGroup title={t({message: 'Answers from our servers', context: 'Title'})}>
      <SettingsToggleRow
        testID="cloudConsent"
        title={t`Send what I ask and show it`}
        subtitle={t`Turned off, you are asked again before anything is sent.`}
        value={isAllowed}
        onChange={isWanted => void change(isWanted)}
      />
    </SettingsGroup>
  )
}
