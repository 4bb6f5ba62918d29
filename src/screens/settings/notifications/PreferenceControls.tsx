/*
 * Draws the toggles and the audience choice for one notification preference and saves what is
 * picked. The outer component waits for the preference, and the inner one holds the edited copy
 * and writes it under the main name and any names tied to it.
 */
import {useLingui} from '@lingui/react/macro'
import {SettingsChoice, SettingsGroup, SettingsToggleRow} from '@/components/settings/settings-kit'
import {useWanted} from '@/components/settings/settings-kit/useWanted'
import {Loading} from '@/components/studio-kit/Loading'
import {IS_MIRVAK_V1} from '@/env/scope'
import {
  type Preference,
  type PreferenceName,
  useSetNotificationPreference,
} from '@/state/notifications/queries/settings'

interface Props {
  name: PreferenceName
  /** Further kinds that always stand as this one does. */
  syncOthers?: PreferenceName[]
  /**
   * Undefined until the settings have loaded, which shows the placeholder.
   */
  preference?: Preference
  /** Whether it may be left out of the list in the app. */
  allowDisableInApp?: boolean
}

/** What can be chosen for one kind of notification. */
export function PreferenceControls({preference, ...rest}: Props) {
  // Controls is a component of its own so that useWanted starts from a real preference; a hook
  // could not be called conditionally here.
  if (preference) return <Controls {...rest} preference={preference} />
  return (
    <SettingsGroup>
      <Loading rows={2} subtitle />
    </SettingsGroup>
  )
}

function Controls({
  name,
  syncOthers = [],
  preference,
  allowDisableInApp = true,
}: Props & {preference: Preference}) {
  const {t} = useLingui()
  const save = useSetNotificationPreference()
  // One choice is saved for all the names together, so with syncOthers ['verified', 'unverified']
  // three kinds receive the same value.
  const [wanted, setWanted] = useWanted(preference, value => save([name, ...syncOthers], value))
  const {list, push, include} = wanted
  // No push of the network ever reaches the main edition.
  const hasPush = !IS_MIRVAK_V1
  // Each change passes a whole preference, spreading `wanted` so that the other fields survive.
  // The audience choice needs a defined `include`, and is disabled when nothing would be
  // delivered: list false with push true still disables it where hasPush is false.
  return (
    <>
      {(allowDisableInApp || hasPush) && (
        <SettingsGroup>
          {allowDisableInApp && (
            <SettingsToggleRow
              testID={`${name}List`}
              title={t`Show in the app`}
              subtitle={t`In your list of notifications`}
              value={list}
              onChange={list => setWanted({...wanted, list})}
            />
          )}
          {hasPush && (
            <SettingsToggleRow
              testID={`${name}Push`}
              title={t`Send as a push`}
              subtitle={t`Even while the app is closed`}
              value={push}
              onChange={push => setWanted({...wanted, push})}
            />
          )}
        </SettingsGroup>
      )}
      {include !== undefined && (
        <SettingsChoice
          title={t`From whom`}
          options={[
            {value: 'all', label: t`Everybody`},
            {value: 'follows', label: t`People you follow`},
          ]}
          value={include}
          disabled={!list && !(hasPush && push)}
          onChange={include => setWanted({...wanted, include})}
        />
      )}
    </>
  )
}
