import {useLingui} from '@lingui/react/macro'
import {
  MirvakSettingsScreen,
  SettingsChoice,
  SettingsGroup,
  SettingsRow,
  SettingsToggleRow,
} from '@/components/settings/settings-kit'
import {type FontScale, setFontFamily, setFontScale, useAlf} from '@/components/theme'
import {useSetThemePrefs, useThemePrefs} from '@/state/preferences'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** The outer two of the five steps look like their neighbours: they are not offered, and still read. */
const offered = (scale: FontScale) => String(Math.sign(Number(scale))) as FontScale

export function AppearanceSettingsScreen() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {colorMode, darkTheme = 'dark'} = useThemePrefs()
  const {setColorMode, setDarkTheme} = useSetThemePrefs()
  const {scale, family} = useAlf().fonts
  return (
    <MirvakSettingsScreen title={t`Appearance`} testID="appearanceSettings">
      <SettingsChoice
        title={t`Colours`}
        value={colorMode}
        onChange={setColorMode}
        options={[
          {value: 'system', label: t`Like the phone`},
          {value: 'light', label: t({message: 'Light', context: 'Of the colours'})},
          {value: 'dark', label: t({message: 'Dark', context: 'Of the colours'})},
        ]}
      />
      {colorMode !== 'light' && (
        <SettingsChoice
          title={t`When it is dark`}
          value={darkTheme}
          onChange={setDarkTheme}
          options={[
            {value: 'dim', label: t`Dim`},
            {value: 'dark', label: t`Black`},
          ]}
        />
      )}
      <SettingsChoice
        title={t`Size of text`}
        value={offered(scale)}
        onChange={setFontScale}
        options={[
          {value: '-1', label: t({message: 'Small', context: 'Of text'})},
          {value: '0', label: t({message: 'Normal', context: 'Of text'})},
          {value: '1', label: t({message: 'Large', context: 'Of text'})},
        ]}
      />
      <SettingsGroup>
        <SettingsToggleRow
          title={t`The phone’s own typeface`}
          value={family !== 'theme'}
          onChange={own => setFontFamily(own ? 'system' : 'theme')}
        />
        <SettingsRow
          testID="appIconRow"
          title={t`App icon`}
          onPress={() => navigation.navigate('AppIconSettings')}
        />
      </SettingsGroup>
    </MirvakSettingsScreen>
  )
}
