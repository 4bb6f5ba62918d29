/*
 * Shows a strip of suggested people for one account, fading in once the query has answered. People
 * whom the user has muted or blocked, or who have blocked the user, are dropped first.
 */
import {useLingui} from '@lingui/react/macro'
import Animated, {FadeIn} from 'react-native-reanimated'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {SuggestedPerson} from '@/components/feeds/interstitials/SuggestedPerson'
import {CardStrip} from '@/components/feeds/interstitials/SuggestionCard'
import {useStanding} from '@/state/cache/profile-shadow'
import {useSuggestedFollowsByActorQuery} from '@/state/people/queries/graph/suggested-follows'

interface Props {
  did: string
  moderationOpts: ModerationOpts
}

/** After a follow: whom one may like as well. It comes whole, so that what stands below gives way once. */
export function ProfileHeaderSuggestedFollows({did, moderationOpts}: Props) {
  const {t} = useLingui()
  const {currentProfile} = useStanding()
  const {data} = useSuggestedFollowsByActorQuery({did, enabled: true})
  // Standing is read through currentProfile and not straight from the answer. Somebody without a
  // viewer stays in. Positions are counted after this step: of four people with the second muted,
  // the rest get 0, 1 and 2.
  const people = data?.suggestions.filter(person => {
    const {muted, blocking, blockedBy} = currentProfile(person).viewer ?? {}
    return !muted && !blocking && !blockedBy
  })
  // Covers both a missing answer and a list that the filter emptied, so the title doesn't stand
  // over nothing.
  if (!people?.length) return null
  return (
    <Animated.View entering={FadeIn.duration(200)} testID="profileSuggestedFollows">
      <CardStrip title={t`People you may like`}>
        {people.map((profile, position) => (
          <SuggestedPerson
            key={profile.did}
            profile={profile}
            moderationOpts={moderationOpts}
            seenAs={{logContext: 'ProfileHeader', position}}
          />
        ))}
      </CardStrip>
    </Animated.View>
  )
}
