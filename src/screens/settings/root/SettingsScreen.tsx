/*
 * Shows the settings' front page: a search field above either all sections or the entries that
 * match. The sections come from useSettingsMap, and signing out is added as one more entry so that
 * it can be searched and drawn like the pages. The typed query alone decides which of the two
 * views is drawn.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {ArrowBoxLeft_Stroke2_Corner0_Rounded as Leave} from '@/components/icons/ArrowBoxLeft'
import {usePromptControl} from '@/components/Prompt'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {SignOutPrompt} from '@/components/settings/SignOutPrompt'
import {MirvakSettingsScreen, SettingsGroup} from '@/components/settings/settings-kit'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {IS_DEV, IS_INTERNAL} from '@/env'
import {displayHandle} from '@/lib/strings/handles'
import {useSession} from '@/state/session'
import {DevOptions} from './DevOptions'
import {AddAccountRow, EntryRow} from './rows'
import {type SettingsMapEntry, type SettingsMapSection, searchSettings} from './search'
import {useSettingsMap} from './useSettingsMap'

/** The way to every page of settings. */
export function SettingsScreen() {
  const {t} = useLingui()
  const sections = useSettingsMap()
  const [query, setQuery] = useState('')
  const {currentAccount} = useSession()
  const signOut = usePromptControl()
  // Built here and not in the map because it needs the account's handle and this screen's prompt.
  // The keywords let it be found by "logout" as well as by its title.
  const leave: SettingsMapEntry = {
    icon: Leave,
    title: t`Sign out`,
    subtitle: displayHandle(currentAccount?.handle ?? ''),
    keywords: t`log out logout leave`,
    hint: t`Asks first`,
    // Only opens the prompt; SignOutPrompt takes it from there.
    open: () => signOut.open(),
    testID: 'settingsSignOut',
    isDeed: true,
  }
  // The query is trimmed for this choice, so a field with nothing but spaces still shows every
  // section and not an empty result. The prompt sits outside the choice and stays mounted in both
  // views.
  return (
    <MirvakSettingsScreen title={t`Settings`} testID="settingsScreen">
      <SearchInput
        testID="settingsSearch"
        label={t`Search the settings`}
        value={query}
        onChangeText={setQuery}
      />
      {query.trim() ? (
        <Found entries={searchSettings([...sections, {entries: [leave]}], query)} />
      ) : (
        <Everything sections={sections} leave={leave} />
      )}
      <SignOutPrompt control={signOut} />
    </MirvakSettingsScreen>
  )
}

function Found({entries}: {entries: SettingsMapEntry[]}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // The live region lets a screen reader announce the empty result while the focus stays in the
  // search field.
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

interface EverythingProps {
  sections: SettingsMapSection[]
  leave: SettingsMapEntry
}

/**
 * A section without entries is skipped, or its title would stand alone. Adding an account and the
 * developer rows appear only here: they are not entries, so a search never finds them.
 */
const Everything = ({sections, leave}: EverythingProps) => (
  <>
    {sections.map(
      ({title, entries}) =>
        entries.length > 0 && <Entries key={title} title={title} entries={entries} />,
    )}
    <SettingsGroup>
      <AddAccountRow />
      <EntryRow entry={leave} />
    </SettingsGroup>
    {(IS_DEV || IS_INTERNAL) && <DevOptions />}
  </>
)

/**
 * Entries are keyed by testID, which therefore has to be unique within a list; search results mix
 * all sections in one.
 */
const Entries = ({title, entries}: {title?: string; entries: SettingsMapEntry[]}) => (
  <SettingsGroup title={title}>
    {entries.map(entry => (
      <EntryRow key={entry.testID} entry={entry} />
    ))}
  </SettingsGroup>
)
