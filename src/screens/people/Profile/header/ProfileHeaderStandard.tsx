/*
 * Composes a profile's header inside the shell, from the name down to the rows and suggestions at
 * its foot. Moderation is worked out once and handed down; a block takes away the figures, the
 * description, the rows and the suggestions, while name, handle and alerts stay. Figures wait
 * until more than a placeholder is there, and the rows for lives and shops wait for loading to
 * end. A follow made in the buttons comes back up here and opens the suggestions.
 */
import {useState} from 'react'
import {View} from 'react-native'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {ModerationOpts} from '@/atproto/moderation/types'
import type {RichText as RichTextValue} from '@/atproto/rich-text/rich-text'
import {useReading} from '@/components/kit/reading'
import {LabelsOnMe} from '@/components/moderation/LabelsOnMe'
import {ProfileHeaderAlerts} from '@/components/moderation/ProfileHeaderAlerts'
import {KnownFollowers} from '@/components/people/KnownFollowers'
import {RichText} from '@/components/RichText/RichText'
import {SupportButton} from '@/components/subscriptions/subscribe/SupportButton'
import {atoms as a} from '@/components/theme'
import {ShopsRow} from '@/screens/people/Profile/shops-row/ShopsRow'
import {useModeratedProfile} from '@/state/moderation/useModeratedProfile'
import {useSession} from '@/state/session'
import {DebugFieldDisplay} from './DebugFieldDisplay'
import {ProfileHeaderHandle} from './Handle'
import {HeaderStandardButtons} from './HeaderStandardButtons'
import {ProfileHeaderMetrics} from './Metrics'
import {NextLive} from './NextLive'
import {ProfileHeaderShell} from './ProfileHeaderShell'
import {StorefrontBioLink} from './StorefrontBioLink'
import {ProfileHeaderSuggestedFollows} from './SuggestedFollows'
import {ProfileTitle} from './Title'

export interface ProfileHeaderProps {
  profile: ProfileViewDetailed
  /**
   * Used for this account's own decision, and passed on to the parts that show other accounts.
   */
  moderationOpts: ModerationOpts
  /** What the account says of itself, with its links. */
  descriptionRT: RichTextValue | null
  /** Only what a card knew is there so far, without any figures. */
  isPlaceholderProfile?: boolean
  /** The tabs still wait for what stands above them. */
  isLoading?: boolean
}

/** The top of everybody's profile but a labeler's. */
export function ProfileHeaderStandard({
  profile,
  moderationOpts,
  descriptionRT,
  isPlaceholderProfile = false,
  isLoading = false,
}: ProfileHeaderProps) {
  const reading = useReading()
  // Holds which account was followed, not just that one was. If the component stays mounted while
  // the profile changes, the suggestions for the first account do not show under the second, as
  // they need this to equal the current did. An unfollow clears it.
  const [followedDid, setFollowedDid] = useState<string>()
  // Undefined with nobody signed in; then each profile counts as another's, and the support button
  // and known followers are rendered unless there is a block.
  const ownDid = useSession().currentAccount?.did
  const {did} = profile
  const moderation = useModeratedProfile(profile, moderationOpts)
  // Kept apart from blur: the description goes for either, while the figures and the rows ask
  // about the block alone.
  const isBlocked = moderation.blocked
  return (
    <ProfileHeaderShell
      profile={profile}
      moderation={moderation}
      buttons={
        <HeaderStandardButtons
          profile={profile}
          moderation={moderation}
          onFollow={() => setFollowedDid(did)}
          onUnfollow={() => setFollowedDid(undefined)}
        />
      }
    >
      <View style={[a.px_lg, a.pt_sm, a.pb_md, a.gap_md]}>
        <View style={[reading.row, a.gap_sm]}>
          <View style={[a.flex_1, a.gap_xs]}>
            <ProfileTitle profile={profile} moderation={moderation} />
            <ProfileHeaderHandle profile={profile} />
          </View>
          {did !== ownDid && !isBlocked && <SupportButton profile={profile} />}
        </View>
        <ProfileHeaderAlerts moderation={moderation} />
        <LabelsOnMe did={did} labels={profile.labels} type="account" />
        {!isPlaceholderProfile && !isBlocked && <ProfileHeaderMetrics profile={profile} />}
        {descriptionRT?.text && !isBlocked && !moderation.ui('profileView').blur ? (
          <RichText
            testID="profileHeaderDescription"
            value={descriptionRT}
            enableTags
            authorHandle={profile.handle}
          />
        ) : null}
        {!isBlocked && <StorefrontBioLink profile={profile} />}
        {!isBlocked && did !== ownDid && (
          <KnownFollowers profile={profile} moderationOpts={moderationOpts} />
        )}
        <DebugFieldDisplay text={did} />
      </View>
      <View style={a.pb_sm}>
        {!isLoading && !isBlocked && (
          <>
            <NextLive did={did} />
            <ShopsRow did={did} />
          </>
        )}
      </View>
      {followedDid === did && !isBlocked && (
        <ProfileHeaderSuggestedFollows did={did} moderationOpts={moderationOpts} />
      )}
    </ProfileHeaderShell>
  )
}
