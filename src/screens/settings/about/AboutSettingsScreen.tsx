/*
 * Shows the version of the app and leads to the terms and the privacy policy. A press on the
 * version row copies more than the row shows, as the metadata goes along. The two legal rows build
 * their addresses from `WEB_HOST`, so they move with that host.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {SquareBehindSquare4_Stroke2_Corner0_Rounded as Copy} from '@/components/icons/SquareBehindSquare4'
import {useOpenLink} from '@/components/open-link/useOpenLink'
import {MirvakSettingsScreen, SettingsGroup, SettingsRow} from '@/components/settings/settings-kit'
import {AskMirvakStill} from '@/components/star/drawing'
import {Icon} from '@/components/studio-kit/Icon'
import {Row} from '@/components/studio-kit/Row'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {APP_METADATA, APP_VERSION} from '@/env'
import {WEB_HOST} from '@/lib/links/hosts'
import {copyText} from '@/platform/clipboard'

export function AboutSettingsScreen() {
  const {t} = useLingui()
  const openLink = useOpenLink()
  const copyVersion = async () => {
    // With version "1.2.0" and metadata "abc" the clipboard gets "1.2.0 abc", while the row still
    // shows "1.2.0".
    await copyText(`${APP_VERSION} ${APP_METADATA}`)
    // Waits for the copy, so a copy that throws never announces success.
    Toast.show(t`Copied`, {type: 'success'})
  }
  return (
    <MirvakSettingsScreen title={t`About`} testID="aboutSettings">
      <View style={[a.align_center, a.py_xl]}>
        <AskMirvakStill size={88} />
      </View>
      <SettingsGroup>
        <Row
          testID="appVersion"
          title={t`Version`}
          value={APP_VERSION}
          trailing={<Icon icon={Copy} size="sm" muted />}
          accessibilityHint={t`Copies it`}
          onPress={() => void copyVersion()}
        />
      </SettingsGroup>
      <SettingsGroup>
        <SettingsRow
          title={t`Terms of service`}
          onPress={() => void openLink(`https://${WEB_HOST}/terms`)}
        />
        <SettingsRow
          title={t`Privacy policy`}
          onPress={() => void openLink(`https://${WEB_HOST}/privacy`)}
        />
      </SettingsGroup>
    </MirvakSettingsScreen>
  )
}
