import {useLingui} from '@lingui/react/macro'
import {SettingsGroup, SettingsRow, SettingsToggleRow} from '@/components/settings/settings-kit'
import {useWanted} from '@/components/settings/settings-kit/useWanted'
import {Loading} from '@/components/studio-kit/Loading'
import type {MirvakNotificationPreferences} from '@/lib/notifications/api/notifications'
import {
  useMirvakNotificationPreferences,
  useMirvakNotificationSettingsQuery,
} from '@/state/notifications/queries/settings'

/** Which pushes come from the user's chats. */
export function ChatSettings() {
  const {t} = useLingui()
  const {data, isError, refetch} = useMirvakNotificationSettingsQuery()
  if (data) return <Switches stored={data} />
  return (
    <SettingsGroup title={t`Your chats`}>
      {isError ? (
        <SettingsRow
          testID="chatSettingsRetry"
          title={t`These settings could not be loaded.`}
          subtitle={t`Try again`}
          onPress={() => void refetch()}
        />
      ) : (
        <Loading rows={4} />
      )}
    </SettingsGroup>
  )
}

function Switches({stored}: {stored: MirvakNotificationPreferences}) {
  const {t} = useLingui()
  const {updatePreferences} = useMirvakNotificationPreferences()
  const [wanted, setWanted] = useWanted(stored, updatePreferences)
  const rows: [keyof MirvakNotificationPreferences, string][] = [
    ['chatMessages', t`New messages`],
    ['reactions', t`Reactions to your messages`],
    ['mentions', t`Mentions in groups`],
    ['typing', t`When somebody is writing to you`],
  ]
  return (
    <SettingsGroup
      title={t`Your chats`}
      footnote={t`What your phone tells you while the app is closed.`}
    >
      {rows.map(([name, title]) => (
        <SettingsToggleRow
          key={name}
          testID={name}
          title={title}
          value={wanted[name]}
          onChange={value => setWanted({...wanted, [name]: value})}
        />
      ))}
    </SettingsGroup>
  )
}
