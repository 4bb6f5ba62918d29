import {useLingui} from '@lingui/react/macro'
import {Globe_Stroke2_Corner0_Rounded as Globe} from '@/components/icons/Globe'
import {PersonGroup_Stroke2_Corner2_Rounded as Group} from '@/components/icons/PersonGroup'
import {PersonX_Stroke2_Corner0_Rounded_Large as Nobody} from '@/components/icons/PersonX'
import {Error as LoadError} from '@/components/List/Error'
import {
  MirvakSettingsScreen,
  SettingsChoice,
  SettingsGroup,
  SettingsToggleRow,
} from '@/components/settings/settings-kit'
import {useWanted} from '@/components/settings/settings-kit/useWanted'
import {Loading} from '@/components/studio-kit/Loading'
import * as Toast from '@/components/Toast'
import {IS_GAMES_APP} from '@/env'
import {type AllowIncoming, useUpdateActorDeclaration} from '@/state/messages/queries/declaration'
import {useBackgroundNotificationPreferences} from '@/state/notifications/push/background-preferences'
import {useIsMirvakUser} from '@/state/people/queries/own-users/own-users'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {MirvakPrivacySettings} from './MirvakPrivacySettings'

type Props = ScreenProps<'MessagesSettings'>

/** Who may write, and what others learn of the reader. */
export const MessagesSettingsScreen = (props: Props) => <MessagesSettingsScreenInner {...props} />

export function MessagesSettingsScreenInner(_: Props) {
  const {t} = useLingui()
  const did = useSession().currentAccount?.did
  const isOwnUser = useIsMirvakUser(did)
  return (
    <MirvakSettingsScreen title={t`Message settings`} testID="messagesSettingsScreen">
      <WhoMayWrite did={did} />
      {isOwnUser && <MirvakPrivacySettings />}
      {/* The games edition shows no push of a chat while it is open. */}
      {!IS_GAMES_APP && <ChatSound />}
    </MirvakSettingsScreen>
  )
}

/** Whether a message rings that comes while another page is open. */
function ChatSound() {
  const {t} = useLingui()
  const {preferences, setPref} = useBackgroundNotificationPreferences()
  const [isOn, choose] = useWanted(preferences.playSoundChat !== false, value =>
    setPref('playSoundChat', value),
  )
  return (
    <SettingsGroup>
      <SettingsToggleRow
        testID="chatSound"
        title={t`Sound of new messages`}
        subtitle={t`While the app is open`}
        value={isOn}
        onChange={value => void choose(value)}
      />
    </SettingsGroup>
  )
}

function WhoMayWrite({did}: {did: string | undefined}) {
  const {t} = useLingui()
  const {data: profile, isError, refetch} = useProfileQuery({did})
  const {mutate} = useUpdateActorDeclaration({
    onError: error => Toast.showError(error, t`This setting could not be saved.`),
  })
  if (!profile) {
    return isError ? <LoadError onRetry={() => void refetch()} /> : <Loading rows={3} />
  }
  return (
    <SettingsChoice<AllowIncoming>
      title={t`Who can write to me`}
      footnote={t`The chats that you already have will continue, whatever you choose.`}
      value={(profile.associated?.chat?.allowIncoming as AllowIncoming | undefined) ?? 'all'}
      onChange={value => mutate(value)}
      options={[
        {value: 'all', label: t`Everybody`, icon: Globe},
        {value: 'following', label: t`People I follow`, icon: Group},
        {value: 'none', label: t`Nobody`, icon: Nobody},
      ]}
    />
  )
}
