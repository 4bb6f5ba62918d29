/*
 * Draws a settings page with two rows, one leading to app passwords and one to the defaults for
 * replies and quotes. It holds no state and reads no stored setting; a press only navigates by
 * route name.
 */
import {useLingui} from '@lingui/react/macro'
import {Group3_Stroke2_Corner0_Rounded as Group} from '@/components/icons/Group3'
import {Key_Stroke2_Corner2_Rounded as Key} from '@/components/icons/Key'
import {MirvakSettingsScreen, SettingsGroup, SettingsRow} from '@/components/settings/settings-kit'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

export function PrivacySettingsScreen() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  // "Who can join in" is also the title of the page behind the second row, so change the two
  // together.
  return (
    <MirvakSettingsScreen title={t`Privacy and security`} testID="privacySettings">
      <SettingsGroup>
        <SettingsRow
          icon={Key}
          title={t`App passwords`}
          subtitle={t`For other apps that sign in for you, without your own password`}
          subtitleWhole
          onPress={() => navigation.navigate('AppPasswords')}
        />
        <SettingsRow
          icon={Group}
          title={t`Who can join in`}
          subtitle={t`Replies to your new posts, and quotes of them`}
          subtitleWhole
          onPress={() => navigation.navigate('PostInteractionSettings')}
        />
      </SettingsGroup>
    </MirvakSettingsScreen>
  )
}
