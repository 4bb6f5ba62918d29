/*
 * Provides two kinds of row for the settings' front page: one drawn from an entry of the map, the
 * other a fixed row that opens the sign-in.
 */
import {useLingui} from '@lingui/react/macro'
import {PersonPlus_Stroke2_Corner2_Rounded as PersonPlus} from '@/components/icons/PersonPlus'
import {Row} from '@/components/studio-kit/Row'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useCloseAllActiveElements} from '@/state/shell/navigation/floating'
import type {SettingsMapEntry} from './search'

/**
 * The chevron promises a further page, so an entry marked `isDeed`, such as signing out, goes
 * without it.
 */
export const EntryRow = ({entry}: {entry: SettingsMapEntry}) => (
  <Row
    testID={entry.testID}
    icon={entry.icon}
    iconColumn
    title={entry.title}
    subtitle={entry.subtitle}
    subtitleLines={2}
    chevron={!entry.isDeed}
    accessibilityLabel={entry.title}
    accessibilityHint={entry.hint}
    onPress={entry.open}
  />
)

/** Brings the sign-in forward. Whoever is signed in stays so. */
export function AddAccountRow() {
  const {t} = useLingui()
  const {setShowLoggedOut} = useLoggedOutViewControls()
  const closeAll = useCloseAllActiveElements()
  return (
    <Row
      testID="settingsAddAccountBtn"
      icon={PersonPlus}
      iconColumn
      title={t`Add another account`}
      accessibilityLabel={t`Add another account`}
      accessibilityHint={t`Opens the sign-in. You stay signed in here.`}
      onPress={() => {
        // Shows the logged-out view and closes whatever is open; nothing here touches the current
        // session.
        setShowLoggedOut(true)
        closeAll()
      }}
    />
  )
}
