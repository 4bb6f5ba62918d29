import {useLingui} from '@lingui/react/macro'
import {
  MirvakSettingsScreen,
  SettingsGroup,
  SettingsToggleRow,
} from '@/components/settings/settings-kit'
import {useWanted} from '@/components/settings/settings-kit/useWanted'
import {WithPreferences} from '@/components/settings/settings-kit/WithPreferences'
import type {FeedViewPreferences} from '@/state/queries/preferences/defaults'
import {useSetFeedViewPreferencesMutation} from '@/state/queries/preferences/mutations'

export function FollowingFeedSettingsScreen() {
  const {t} = useLingui()
  return (
    <MirvakSettingsScreen title={t`Following feed`} testID="followingFeedSettings">
      <WithPreferences rows={3}>
        {({feedViewPrefs}) => <Kinds {...feedViewPrefs} />}
      </WithPreferences>
    </MirvakSettingsScreen>
  )
}

function Kinds({hideReplies, hideReposts, hideQuotePosts}: FeedViewPreferences) {
  const {t} = useLingui()
  return (
    <SettingsGroup
      title={t`Show these, too`}
      footnote={t`What the people you follow write themselves is always shown.`}
    >
      <Kind title={t`Replies`} pref="hideReplies" hidden={hideReplies} />
      <Kind title={t`Reposts`} pref="hideReposts" hidden={hideReposts} />
      <Kind title={t`Quotes`} pref="hideQuotePosts" hidden={hideQuotePosts} />
    </SettingsGroup>
  )
}

interface KindProps {
  title: string
  pref: 'hideReplies' | 'hideReposts' | 'hideQuotePosts'
  hidden: boolean
}

function Kind({title, pref, hidden}: KindProps) {
  const {mutateAsync} = useSetFeedViewPreferencesMutation()
  const [shown, setShown] = useWanted(!hidden, show => mutateAsync({[pref]: !show}))
  return <SettingsToggleRow testID={pref} title={title} value={shown} onChange={setShown} />
}
