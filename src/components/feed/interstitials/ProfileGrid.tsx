/*
 * Shows a strip of suggested people, each with a follow button, and reports which of them were
 * seen and pressed. The people come from one query: placeholders stand in while it runs, then up
 * to twelve cards, then a card that opens the dialog with more. The position of a card in the
 * strip goes into both reports, so that a press can be matched with what was seen. When the query
 * has ended with nobody to show, the whole strip is gone, its dialog included.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useEffectEvent} from 'react'
import {Pressable} from 'react-native'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {useDialogControl} from '@/components/Dialog'
import type {Person} from '@/components/follow-dialog/choose'
import {FollowDialogWithoutGuide} from '@/components/follow-dialog/FollowDialog'
import {ALL, usePeopleToFollow} from '@/components/follow-dialog/usePeopleToFollow'
import {ArrowLeft_Stroke2_Corner0_Rounded as ArrowLeft} from '@/components/icons/ArrowLeft'
import {ArrowRight_Stroke2_Corner0_Rounded as ArrowRight} from '@/components/icons/ArrowRight'
import {useReading} from '@/components/kit/reading'
import {useLink} from '@/components/Link/useLink'
import {FollowButton} from '@/components/people/FollowButton'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {UserAvatar} from '@/components/UserAvatar/UserAvatar'
import {makeProfileLink} from '@/lib/links/makers'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useAnalytics} from '@/state/analytics/analytics'
import {useModerationOpts} from '@/state/moderation/options'
import {unstableCacheProfileView} from '@/state/queries/profile/unstable'
import {CardStrip, SuggestionCard, SuggestionPlaceholder} from './SuggestionCard'

/**
 * The last card, which opens the dialog, is not counted: with 30 people the strip holds 12 of them
 * and that card, 13 in all.
 */
const MOST_CARDS = 12
const WAITING = ['a', 'b', 'c']
/** Whoever only scrolls by has not seen them. */
const SEEN_AFTER_MS = 500

/** A strip of people to follow. Its end leads to all of them. */
export function ProfileGrid({logContext}: {logContext: string}) {
  const {t} = useLingui()
  // Without these options no person is drawn: the placeholders stay even when the people have
  // arrived, since each card needs them to moderate its avatar.
  const moderationOpts = useModerationOpts()
  const all = useDialogControl()
  const {people, isPending, error, recId} = usePeopleToFollow('', ALL)
  const shown = people.slice(0, MOST_CARDS)
  // Has to stand before the early return below, because hooks must run in the same order on every
  // render.
  useSeen({people: shown, isReady: !isPending && !error, logContext, recId})
  if (!isPending && !shown.length) return null
  return (
    <>
      <CardStrip title={t`People you may like`}>
        {isPending || !moderationOpts
          ? WAITING.map(key => <SuggestionPlaceholder key={key} round />)
          : [
              ...shown.map((profile, position) => (
                <ProfileCard
                  key={profile.did}
                  profile={profile}
                  moderationOpts={moderationOpts}
                  seenAs={{logContext, recId, position}}
                />
              )),
              <SeeMoreSuggestedProfilesCard key="more" onPress={all.open} />,
            ]}
      </CardStrip>
      <FollowDialogWithoutGuide control={all} />
    </>
  )
}

interface SeenAs {
  logContext: string
  recId?: string
  /**
   * Counted from 0 within the people shown.
   */
  position: number
}

interface Seen extends Pick<SeenAs, 'logContext' | 'recId'> {
  people: readonly Person[]
  isReady: boolean
}

/** Tells once who was suggested. */
function useSeen({people, isReady, logContext, recId}: Seen) {
  const {metric} = useAnalytics()
  // An effect event reads the people of the latest render when the timer fires. As a dependency of
  // the effect, the list would restart the timer on every render, because `slice` makes a new
  // array each time.
  const tell = useEffectEvent(() => {
    people.forEach(({did}, position) => {
      metric('suggestedUser:seen', {logContext, recId, position, suggestedDid: did, category: null})
    })
  })
  // A plain boolean, so new people in a strip that already has some do not report again. Only a
  // change from false to true starts the timer.
  const isThere = isReady && people.length > 0
  useEffect(() => {
    if (!isThere) return
    const timer = setTimeout(tell, SEEN_AFTER_MS)
    // Leaving early cancels the report: a strip that is unmounted after 300 ms has told nothing.
    return () => clearTimeout(timer)
  }, [isThere])
}

interface CardProps {
  profile: Person
  moderationOpts: ModerationOpts
  seenAs: SeenAs
}

function ProfileCard({profile, moderationOpts, seenAs}: CardProps) {
  const queryClient = useQueryClient()
  const {metric} = useAnalytics()
  const moderation = moderateProfile(profile, moderationOpts)
  const name = createSanitizedDisplayName(profile)
  const link = useLink({
    to: makeProfileLink(profile),
    displayText: '',
    onPress() {
      unstableCacheProfileView(queryClient, profile)
      // `seenAs` adds the log context, the recommendation id and the position, the same values
      // that the report of seen people carries.
      metric('suggestedUser:press', {...seenAs, suggestedDid: profile.did, category: null})
    },
  })
  // A description may hold line breaks. Each run of white space becomes one space, so "Baker\n\n
  // in Rome" reads "Baker in Rome"; a missing description stays undefined.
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
      action={<FollowButton profile={profile} logContext="ProfileCard" />}
      onPress={link.onPress}
    />
  )
}

function SeeMoreSuggestedProfilesCard({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // Picks the arrow by the reading direction, so that it points to where the strip goes on.
  const Arrow = useReading().either(ArrowRight, ArrowLeft)
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t`See more people`}
      onPress={onPress}
      style={({pressed}) => [
        a.flex_1,
        a.align_center,
        a.justify_center,
        a.gap_sm,
        a.rounded_lg,
        {width: 120},
        pressed && atoms.bg_contrast_25,
      ]}
    >
      <Arrow size="lg" fill={atoms.text.color} />
      <Text style={[a.text_md, a.font_medium, a.text_center]}>{t`See more`}</Text>
    </Pressable>
  )
}
