import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import * as Select from '@/components/Select'
import {
  MirvakSettingsScreen,
  SettingsChoice,
  SettingsGroup,
  SettingsRow,
} from '@/components/settings/settings-kit'
import {APP_LANGUAGES} from '@/locale/helpers'
import {useLanguagePrefs, useLanguagePrefsApi} from '@/state/preferences'
import {useModalControls} from '@/state/shell/modals'
import {LANGUAGE_CHOICES, namesOfLanguages} from './choices'
import {useAppLanguage} from './useAppLanguage'

export function LanguageSettingsScreen() {
  const {t} = useLingui()
  const {listed} = useReading()
  const {contentLanguages} = useLanguagePrefs()
  const {openModal} = useModalControls()
  return (
    <MirvakSettingsScreen title={t`Languages`} testID="languageSettings">
      <AppLanguageChoice />
      <SettingsGroup
        title={t`Posts`}
        footnote={t`Your phone’s translator shows posts in your language when you ask for it. Without one, a web page does, in your main language.`}
      >
        <MainLanguage />
        <SettingsRow
          testID="contentLanguages"
          title={t`Languages of posts`}
          subtitle={listed(namesOfLanguages(contentLanguages)) || t`All of them`}
          subtitleWhole
          onPress={() => openModal({name: 'content-languages-settings'})}
        />
      </SettingsGroup>
    </MirvakSettingsScreen>
  )
}

const APP_CHOICES = APP_LANGUAGES.map(({code2, name}) => ({value: code2, label: name}))

function AppLanguageChoice() {
  const {t} = useLingui()
  const {current, choose} = useAppLanguage()
  return (
    <SettingsChoice title={t`The app`} value={current} options={APP_CHOICES} onChange={choose} />
  )
}

function MainLanguage() {
  const {t} = useLingui()
  const {primaryLanguage} = useLanguagePrefs()
  const {setPrimaryLanguage} = useLanguagePrefsApi()
  return (
    <Select.Root value={primaryLanguage} onValueChange={setPrimaryLanguage}>
      <Select.Trigger label={t`Main language`}>
        {({props}) => (
          <SettingsRow
            testID="mainLanguage"
            title={t`Main language`}
            value={namesOfLanguages([primaryLanguage])[0]}
            onPress={props.onPress}
          />
        )}
      </Select.Trigger>
      <Select.Content
        label={t`Main language`}
        items={LANGUAGE_CHOICES}
        renderItem={({label, value}) => (
          <Select.Item value={value} label={label}>
            <Select.ItemIndicator />
            <Select.ItemText>{label}</Select.ItemText>
          </Select.Item>
        )}
      />
    </Select.Root>
  )
}
