import {useLingui} from '@lingui/react/macro'
import {Bubbles_Stroke2_Corner2_Rounded as Bubbles} from '@/components/icons/Bubbles'
import {BulletList_Stroke2_Corner0_Rounded as Feed} from '@/components/icons/BulletList'
import {Heart2_Stroke2_Corner0_Rounded as Heart} from '@/components/icons/Heart2'
import {Play_Stroke2_Corner2_Rounded as Play} from '@/components/icons/Play'
import {
  MirvakSettingsScreen,
  SettingsGroup,
  SettingsRow,
  SettingsToggleRow,
} from '@/components/settings/settings-kit'
import {useWanted} from '@/components/settings/settings-kit/useWanted'
import {WithPreferences} from '@/components/settings/settings-kit/WithPreferences'
import {useInAppBrowser, useSetInAppBrowser} from '@/state/preferences'
import {useSetVerificationPrefsMutation} from '@/state/queries/preferences/mutations'
import {useTrendingSettings} from '@/state/search/queries/trending'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

export function ContentSettingsScreen() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <MirvakSettingsScreen title={t`What you read`} testID="contentSettings">
      <SettingsGroup>
        <SettingsRow
          icon={Heart}
          title={t`Your interests`}
          onPress={() => navigation.navigate('InterestsSettings')}
        />
        <SettingsRow
          icon={Feed}
          title={t`Following feed`}
          onPress={() => navigation.navigate('FollowingFeedSettings')}
        />
        <SettingsRow
          icon={Bubbles}
          title={t`Threads`}
          onPress={() => navigation.navigate('ThreadSettings')}
        />
        <SettingsRow
          icon={Play}
          title={t`Players from other sites`}
          onPress={() => navigation.navigate('ExternalEmbedsSettings')}
        />
      </SettingsGroup>
      <SettingsGroup>
        <SettingsToggleRow
          title={t`Open links inside the app`}
          subtitle={t`Otherwise they open in your browser.`}
          value={!!useInAppBrowser()}
          onChange={useSetInAppBrowser()}
        />
      </SettingsGroup>
      <Strips />
      <WithPreferences rows={1}>
        {({verificationPrefs}) => <Badges hidden={!!verificationPrefs.hideBadges} />}
      </WithPreferences>
    </MirvakSettingsScreen>
  )
}

/** What stands among the posts, and can be hidden there. */
function Strips() {
  const {t} = useLingui()
  const strips = useTrendingSettings()
  return (
    <SettingsGroup title={t`Among the posts`}>
      <SettingsToggleRow
        testID="topicsShown"
        title={t`What people are talking about`}
        value={!strips.trendingDisabled}
        onChange={isShown => strips.setTrendingDisabled(!isShown)}
      />
      <SettingsToggleRow
        testID="videosShown"
        title={t`Videos people watch`}
        value={!strips.trendingVideosDisabled}
        onChange={isShown => strips.setTrendingVideosDisabled(!isShown)}
      />
    </SettingsGroup>
  )
}

function Badges({hidden}: {hidden: boolean}) {
  const {t} = useLingui()
  const {mutateAsync} = useSetVerificationPrefsMutation()
  const [shown, setShown] = useWanted(!hidden, show => mutateAsync({hideBadges: !show}))
  return (
    <SettingsGroup>
      <SettingsToggleRow
        title={t`Verification badges`}
        subtitle={t`Beside the names of people who were verified.`}
        value={shown}
        onChange={setShown}
      />
    </SettingsGroup>
  )
}
