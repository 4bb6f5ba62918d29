import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {MirvakSettingsScreen, SettingsGroup} from '@/components/settings/settings-kit'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {IS_DEV, IS_INTERNAL} from '@/env'
import {DevOptions} from './DevOptions'
import {AddAccountRow, EntryRow} from './rows'
import {type SettingsMapEntry, type SettingsMapSection, searchSettings} from './search'
import {useSettingsMap} from './useSettingsMap'

/** The way to every page of settings. */
export function SettingsScreen() {
  const {t} = useLingui()
  const sections = useSettingsMap()
  const [query, setQuery] = useState('')
  return (
    <MirvakSettingsScreen title={t`Settings`} testID="settingsScreen">
      <SearchInput
        testID="settingsSearch"
        label={t`Search the settings`}
        value={query}
        onChangeText={setQuery}
      />
      {query.trim() ? (
        <Found entries={searchSettings(sections, query)} />
      ) : (
        <Everything sections={sections} />
      )}
    </MirvakSettingsScreen>
  )
}

function Found({entries}: {entries: SettingsMapEntry[]}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  if (!entries.length) {
    return (
      <Text
        accessibilityLiveRegion="polite"
        style={[a.text_md, a.text_center, a.py_3xl, atoms.text_contrast_medium]}
      >
        {t`No setting matches.`}
      </Text>
    )
  }
  return <Entries entries={entries} />
}

const Everything = ({sections}: {sections: SettingsMapSection[]}) => (
  <>
    {sections.map(
      ({title, entries}) =>
        entries.length > 0 && <Entries key={title} title={title} entries={entries} />,
    )}
    <SettingsGroup>
      <AddAccountRow />
    </SettingsGroup>
    {(IS_DEV || IS_INTERNAL) && <DevOptions />}
  </>
)

const Entries = ({title, entries}: {title?: string; entries: SettingsMapEntry[]}) => (
  <SettingsGroup title={title}>
    {entries.map(entry => (
      <EntryRow key={entry.testID} entry={entry} />
    ))}
  </SettingsGroup>
)
