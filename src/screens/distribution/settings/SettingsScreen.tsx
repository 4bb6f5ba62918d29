import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import * as Layout from '@/components/Layout'
import {SettingsChoice} from '@/components/settings/settings-kit'
import {atoms as a, useTheme} from '@/components/theme'
import {APP_VERSION} from '@/env'
import {soonText} from '@/lib/strings/dates'
import {upperFirst} from '@/lib/strings/text'
import {AppLanguage} from '@/locale/helpers'
import {languageName} from '@/locale/language-names'
import {Card, SectionLabel} from '@/screens/distribution/kit/Card'
import {useContentWidth} from '@/screens/distribution/kit/dir'
import {Field} from '@/screens/distribution/kit/Field'
import {ScreenHeader} from '@/screens/distribution/kit/ScreenHeader'
import {useAppLanguage} from '@/screens/settings/language/useAppLanguage'
import {useDistributionMe} from '@/state/distribution/me'
import {useLastLoad, useLocalPeopleSearch} from '@/state/distribution/people'
import {LoadAgain} from './LoadAgain'
import {Refused} from './Refused'
import {Update} from './Update'

/** Who one is here, what did not get through, and how the app is set. */
export function SettingsScreen() {
  const {t, i18n} = useLingui()
  const {bg} = useTheme().atoms
  return (
    <View testID="distributionSettings" style={[a.flex_1, bg]}>
      <ScreenHeader title={t`Settings`} />
      <Layout.Content
        style={a.flex_1}
        contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_2xl, useContentWidth()]}
      >
        <Refused />
        {/* Numbers and dates are written anew in another language. */}
        <Facts key={i18n.locale} />
        <LoadAgain />
        <Language />
        <Update />
      </Layout.Content>
    </View>
  )
}

function Facts() {
  const {t, i18n} = useLingui()
  const agent = useDistributionMe().data?.agent
  const people = useLocalPeopleSearch('')
  const loadedAt = useLastLoad()
  const roles: Record<string, string> = {super_agent: t`Supervisor`, admin: t`Administrator`}
  return (
    <View style={a.gap_sm}>
      <SectionLabel label={t`You here`} />
      <Card style={[a.px_lg, a.py_xs]}>
        {!!agent?.name && <Field label={t`Name`} value={agent.name} />}
        {agent && <Field label={t`Role`} value={roles[agent.role] ?? t`Agent`} />}
        <Field label={t`People on this phone`} value={i18n.number(people.length)} />
        {loadedAt !== undefined && (
          <Field label={t`Last loaded`} value={soonText(i18n, new Date(loadedAt))} />
        )}
        <Field label={t`Version`} value={APP_VERSION} />
      </Card>
    </View>
  )
}

const LANGUAGES = [
  {value: AppLanguage.ar, label: 'العربية'},
  {value: AppLanguage.fr, label: 'Français'},
  {value: AppLanguage.en, label: 'English'},
]

function Language() {
  const {t, i18n} = useLingui()
  const {locale} = i18n
  const {current, choose} = useAppLanguage()
  const options = LANGUAGES.map(language => ({
    ...language,
    subtitle: upperFirst(languageName(language.value, locale) ?? '', locale),
  }))
  return <SettingsChoice title={t`Language`} value={current} options={options} onChange={choose} />
}
