/*
 * Turns a profile into a suggestion card with a follow button. Moderation is decided here and
 * applied to the avatar, and the same options go on to the button. A press on the card caches the
 * profile and records where in the strip the person stood.
 */
import {useQueryClient} from '@tanstack/react-query'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {useLink} from '@/components/Link/useLink'
import {FollowButton} from '@/components/people/FollowButton'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {makeProfileLink} from '@/lib/links/makers'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useAnalytics} from '@/state/analytics/analytics'
import {unstableCacheProfileView} from '@/state/people/queries/profile/unstable'
import {SuggestionCard} from './SuggestionCard'

/**
 * Spread whole into the press metric, next to the person's DID: a field added here is sent along
 * too.
 */
export interface SeenAs {
  logContext: string
  recId?: string
  position: number
}

interface Props {
  /**
   * Optional, since a profile may come without one. Runs of white space become one space, so
   * "Baker", two line breaks and "Berlin" read "Baker Berlin" and do not use up the card's two
   * lines.
   */
  profile: AnyProfileView & {description?: string}
  moderationOpts: ModerationOpts
  seenAs: SeenAs
}

/** Somebody to follow, among others in a strip. */
export function SuggestedPerson({profile, moderationOpts, seenAs}: Props) {
  const queryClient = useQueryClient()
  const {metric} = useAnalytics()
  const moderation = moderateProfile(profile, moderationOpts)
  // One value for the card's label, its visible name and the avatar, so the three agree.
  const name = createSanitizedDisplayName(profile)
  const link = useLink({
    to: makeProfileLink(profile),
    displayText: '',
    onPress() {
      unstableCacheProfileView(queryClient, profile)
      metric('suggestedUser:press', {...seenAs, suggestedDid: profile.did, category: null})
    },
  })
  return (
    <SuggestionCard
      label={name}
      picture={
        <UserAvatar
          size={64}
          avatar={profile.avatar}
          name={name}
          moderation={moderation.ui('avatar')}
        />
      }
      name={name}
      words={profile.description?.replace(/\s+/g, ' ')}
      action={<FollowButton profile={profile} moderationOpts={moderationOpts} />}
      onPress={link.onPress}
    />
  )
}
