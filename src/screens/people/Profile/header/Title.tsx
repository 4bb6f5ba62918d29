/*
 * Sets the display name, the verification badge and the subscriber badge side by side in one row.
 */
import type {ComponentProps} from 'react'
import {View} from 'react-native'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {useReading} from '@/components/kit/reading'
import {SubscriberBadge} from '@/components/subscriptions/subscribe/SubscriberBadge'
import {atoms as a} from '@/components/theme'
import {ProfileHeaderDisplayName} from './DisplayName'
import {VerificationBadge} from './VerificationBadge'

/**
 * Borrows the type of moderation from ProfileHeaderDisplayName, so the two stay in step, and asks
 * for the detailed profile because VerificationBadge takes that.
 */
interface Props extends ComponentProps<typeof ProfileHeaderDisplayName> {
  profile: ProfileViewDetailed
}

/** The name of a profile with its badges. */
export const ProfileTitle = ({profile, moderation}: Props) => (
  <View style={[useReading().row, a.align_center, a.gap_sm]}>
    <ProfileHeaderDisplayName profile={profile} moderation={moderation} />
    <VerificationBadge profile={profile} />
    <SubscriberBadge creatorDid={profile.did} size="large" />
  </View>
)
