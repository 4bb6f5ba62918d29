import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {Error as LoadError} from '@/components/List/Error'
import {MirvakSettingsScreen, SettingsGroup, SettingsRow} from '@/components/settings/settings-kit'
import type {KitIcon} from '@/components/studio-kit/Icon'
import {IS_MIRVAK_V1} from '@/env/scope'
import {NON_BREAKING_SPACE} from '@/lib/strings/text'
import {
  type PreferenceName,
  useNotificationPermissionQuery,
  useNotificationSettingsQuery,
} from '@/state/notifications/queries/settings'
import {ChatSettings} from './ChatSettings'
import {GROUPS} from './kinds'
import {PermissionRow} from './PermissionRow'
import {settingPreview} from './preview'

export function NotificationSettingsScreen() {
  const {t} = useLingui()
  const {navigate} = useNavigation()
  const {data, isError, refetch} = useNotificationSettingsQuery()
  const {isPending: isAskingPhone} = useNotificationPermissionQuery()
  const preview = (name: PreferenceName) => {
    const preference = data?.[name]
    // No push of the network ever reaches the main edition, whatever is stored.
    const shown = preference && IS_MIRVAK_V1 ? {...preference, push: false} : preference
    return settingPreview(t, shown)
  }
  return (
    <MirvakSettingsScreen title={t`Notifications`} testID="notificationSettingsScreen">
      <PermissionRow />
      {/* The phone answers at once. Rows drawn before would jump when it says that the app is silent. */}
      {isAskingPhone ? null : isError && !data ? (
        <LoadError
          message={t`Your notification settings could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        GROUPS.map(({title, kinds}) => (
          <SettingsGroup key={title.id} title={t(title)}>
            {kinds.map(({name, testID, route, icon, title}) => (
              <TypeRow
                key={name}
                testID={testID}
                icon={icon}
                title={t(title)}
                subtitle={preview(name)}
                onPress={() => navigate(route as 'ReplyNotificationSettings')}
              />
            ))}
          </SettingsGroup>
        ))
      )}
      {!isAskingPhone && <ChatSettings />}
    </MirvakSettingsScreen>
  )
}

interface TypeRowProps {
  testID: string
  icon: KitIcon
  title: string
  /** What the kind is set to, once it is known. */
  subtitle?: string
  onPress: () => void
}

export function TypeRow({title, subtitle, ...rest}: TypeRowProps) {
  const {t} = useLingui()
  return (
    <SettingsRow
      {...rest}
      title={title}
      subtitle={subtitle ?? NON_BREAKING_SPACE}
      subtitleWhole
      accessibilityLabel={title}
      accessibilityValue={subtitle ? {text: subtitle} : undefined}
      accessibilityHint={t`Opens the settings for “${title}”`}
    />
  )
}
