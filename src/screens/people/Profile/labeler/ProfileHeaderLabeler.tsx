/*
 * Builds the profile header of a labeler within the common shell. From top to bottom come the
 * title and handle, moderation alerts, metrics, the description and the like button, with the
 * labeler's own buttons handed to the shell.
 */
import {View} from 'react-native'
import type {LabelerViewDetailed} from '@/atproto/lexicon/labeler'
import {ProfileHeaderAlerts} from '@/components/moderation/ProfileHeaderAlerts'
import {RichText} from '@/components/RichText/RichText'
import {atoms as a} from '@/components/theme'
import {useModeratedProfile} from '@/state/moderation/useModeratedProfile'
import {ProfileHeaderHandle} from '../header/Handle'
import {ProfileHeaderMetrics} from '../header/Metrics'
import {ProfileHeaderShell} from '../header/ProfileHeaderShell'
import type {ProfileHeaderProps} from '../header/ProfileHeaderStandard'
import {ProfileTitle} from '../header/Title'
import {HeaderLabelerButtons} from './HeaderLabelerButtons'
import {LikeLabeler} from './LikeLabeler'

/**
 * The labeler comes apart from the profile, as LikeLabeler needs its address, cid, likes and
 * creator.
 */
interface Props extends ProfileHeaderProps {
  labeler: LabelerViewDetailed
}

/** The top of the profile of an account that labels others. */
export function ProfileHeaderLabeler({
  profile,
  labeler,
  moderationOpts,
  descriptionRT,
  isPlaceholderProfile = false,
}: Props) {
  // Worked out once and shared by the shell, the title and the alerts. It also holds back the
  // description when the profile view is to be blurred. Metrics wait until the profile is more
  // than a placeholder.
  const moderation = useModeratedProfile(profile, moderationOpts)
  return (
    <ProfileHeaderShell
      profile={profile}
      moderation={moderation}
      buttons={<HeaderLabelerButtons profile={profile} />}
    >
      <View style={[a.px_lg, a.pt_sm, a.pb_md, a.gap_md]}>
        <View style={a.gap_xs}>
          <ProfileTitle profile={profile} moderation={moderation} />
          <ProfileHeaderHandle profile={profile} />
        </View>
        <ProfileHeaderAlerts moderation={moderation} />
        {!isPlaceholderProfile && <ProfileHeaderMetrics profile={profile} />}
        {descriptionRT?.text && !moderation.ui('profileView').blur ? (
          <RichText value={descriptionRT} enableTags authorHandle={profile.handle} />
        ) : null}
        <LikeLabeler labeler={labeler} />
      </View>
    </ProfileHeaderShell>
  )
}
