import {useLingui} from '@lingui/react/macro'
import {CircleQuestion_Stroke2_Corner2_Rounded as CircleQuestion} from '@/components/icons/CircleQuestion'
import {Envelope_Open_Stroke2_Corner0_Rounded as Envelope} from '@/components/icons/Envelope'
import {Lock_Stroke2_Corner0_Rounded as Lock} from '@/components/icons/Lock'
import {Newspaper_Stroke2_Corner2_Rounded as Newspaper} from '@/components/icons/Newspaper'
import {useOpenLink} from '@/components/open-link/useOpenLink'
import {MirvakSettingsScreen, SettingsGroup, SettingsRow} from '@/components/settings/settings-kit'
import {IS_MIRVAK_V1} from '@/env/scope'
import {SUPPORT_EMAIL, WEB_HOST} from '@/lib/links/hosts'
import {forceLTR} from '@/lib/strings/text'
import {useAnswers} from './answers'

export const HelpAndSupportSettingsScreen = () =>
  IS_MIRVAK_V1 ? <MirvakV1Help /> : <FullAppHelp />

function MirvakV1Help() {
  const {t} = useLingui()
  return (
    <MirvakSettingsScreen title={t`Help`} testID="helpSettings">
      <Answers />
      <Contact />
    </MirvakSettingsScreen>
  )
}

function FullAppHelp() {
  const {t} = useLingui()
  const openLink = useOpenLink()
  return (
    <MirvakSettingsScreen title={t`Help`} testID="helpSettings">
      <Answers />
      <Contact />
      <SettingsGroup>
        <SettingsRow
          icon={Newspaper}
          title={t`Terms of service`}
          onPress={() => void openLink(`https://${WEB_HOST}/terms`)}
        />
        <SettingsRow
          icon={Lock}
          title={t`Privacy policy`}
          onPress={() => void openLink(`https://${WEB_HOST}/privacy`)}
        />
      </SettingsGroup>
    </MirvakSettingsScreen>
  )
}

function Answers() {
  const {t} = useLingui()
  return (
    <SettingsGroup title={t`What people ask`}>
      {useAnswers().map(({key, q, a}) => (
        <SettingsRow
          key={key}
          testID={`helpAnswer-${key}`}
          icon={CircleQuestion}
          title={q}
          subtitle={a}
          subtitleWhole
        />
      ))}
    </SettingsGroup>
  )
}

function Contact() {
  const {t} = useLingui()
  const openLink = useOpenLink()
  return (
    <SettingsGroup title={t`Is your question not here?`}>
      <SettingsRow
        testID="writeToUs"
        icon={Envelope}
        title={t`Write to us`}
        subtitle={forceLTR(SUPPORT_EMAIL)}
        onPress={() => void openLink(`mailto:${SUPPORT_EMAIL}`)}
      />
    </SettingsGroup>
  )
}
