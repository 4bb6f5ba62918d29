import {useLingui} from '@lingui/react/macro'
import {Globe_Stroke2_Corner0_Rounded as Globe} from '@/components/icons/Globe'
import {PersonGroup_Stroke2_Corner2_Rounded as Group} from '@/components/icons/PersonGroup'
import {PersonX_Stroke2_Corner0_Rounded_Large as Nobody} from '@/components/icons/PersonX'
import {Error as LoadError} from '@/components/List/Error'
import {SettingsChoice, SettingsGroup, SettingsToggleRow} from '@/components/settings/settings-kit'
import {Loading} from '@/components/studio-kit/Loading'
import {IS_GAMES_APP} from '@/env'
import {IS_MIRVAK_V1} from '@/env/scope'
import {useOwnPrivacy} from '@/state/messages/privacy'

const HAS_CALLS = !IS_GAMES_APP && !IS_MIRVAK_V1

/** For those who use the own chat. */
export function MirvakPrivacySettings() {
  const {t} = useLingui()
  const {settings, hasFailed, retry, change, changeWhoCanCall} = useOwnPrivacy()
  if (hasFailed) {
    return <LoadError message={t`Your privacy settings could not be loaded.`} onRetry={retry} />
  }
  if (!settings) return <Loading rows={5} />
  const {whoCanCall = 'everyone', readReceipts = true, lastSeen = true} = settings
  return (
    <>
      <SettingsGroup title={t`What others see`}>
        <SettingsToggleRow
          title={t`That I have read a message`}
          value={readReceipts}
          onChange={value => void change('readReceipts', value)}
        />
        <SettingsToggleRow
          title={t`When I was last here`}
          value={lastSeen}
          onChange={value => void change('lastSeen', value)}
        />
      </SettingsGroup>
      {HAS_CALLS && (
        <SettingsChoice
          title={t`Who can call me`}
          value={whoCanCall}
          onChange={value => void changeWhoCanCall(value)}
          options={[
            {value: 'everyone', label: t`Everybody`, icon: Globe},
            {value: 'following', label: t`People I follow`, icon: Group},
            {value: 'nobody', label: t`Nobody`, icon: Nobody},
          ]}
        />
      )}
    </>
  )
}
