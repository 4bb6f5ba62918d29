import {useLingui} from '@lingui/react/macro'
import {MirvakSettingsScreen, SettingsChoice} from '@/components/settings/settings-kit'
import {useWanted} from '@/components/settings/settings-kit/useWanted'
import {WithPreferences} from '@/components/settings/settings-kit/WithPreferences'
import {normalizeSort, normalizeView} from '@/state/posts/queries/thread/preferences'
import type {ThreadViewPreferences} from '@/state/queries/preferences/defaults'
import {useSetThreadViewPreferencesMutation} from '@/state/queries/preferences/mutations'

export function ThreadSettingsScreen() {
  const {t} = useLingui()
  return (
    <MirvakSettingsScreen title={t`Threads`} testID="threadSettings">
      <WithPreferences rows={5}>
        {({threadViewPrefs}) => <Replies stored={threadViewPrefs} />}
      </WithPreferences>
    </MirvakSettingsScreen>
  )
}

function Replies({stored}: {stored: ThreadViewPreferences}) {
  const {t} = useLingui()
  const {mutateAsync} = useSetThreadViewPreferencesMutation()
  const [sort, setSort] = useWanted(normalizeSort(stored.sort), value => mutateAsync({sort: value}))
  const [view, setView] = useWanted(
    normalizeView({treeViewEnabled: stored.lab_treeViewEnabled}),
    value => mutateAsync({lab_treeViewEnabled: value === 'tree'}),
  )
  return (
    <>
      <SettingsChoice
        title={t`Order of the replies`}
        value={sort}
        onChange={setSort}
        options={[
          {value: 'top', label: t`Top replies`},
          {value: 'newest', label: t`Newest first`},
          {value: 'oldest', label: t`Oldest first`},
        ]}
      />
      <SettingsChoice
        title={t`Shown as`}
        value={view}
        onChange={setView}
        options={[
          {value: 'linear', label: t`List`, subtitle: t`One reply below the other`},
          {value: 'tree', label: t`Tree`, subtitle: t`Each reply appears under what it replies to`},
        ]}
      />
    </>
  )
}
