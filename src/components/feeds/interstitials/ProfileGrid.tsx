/*
 * Draws a strip of up to twelve suggested people, closed by a card that opens the full follow
 * dialog. While the suggestions load, placeholders take their place; if none come, the strip is
 * gone altogether. Beside the drawing, a small hook reports who was suggested once the strip has
 * been up for half a second. Cards and report share the same list, so the positions in both agree.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {Pressable} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {ArrowLeft_Stroke2_Corner0_Rounded as ArrowLeft} from '@/components/icons/ArrowLeft'
import {ArrowRight_Stroke2_Corner0_Rounded as ArrowRight} from '@/components/icons/ArrowRight'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {useReading} from '@/components/kit/reading'
import {FollowDialogWithoutGuide} from '@/components/people/follow-dialog/FollowDialog'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Person} from '@/lib/people/suggested'
import {useAnalytics} from '@/state/analytics/analytics'
import {useModerationOpts} from '@/state/moderation/options'
import {ALL, usePeopleToFollow} from '@/state/people/usePeopleToFollow'
import {openStripSearch} from '@/state/search/strip-search'
import {type SeenAs, SuggestedPerson} from './SuggestedPerson'
import {CardStrip, SuggestedFollowPlaceholder} from './SuggestionCard'

const MOST_CARDS = 12
/**
 * Three placeholders; the letters serve only as keys.
 */
const WAITING = ['a', 'b', 'c']
/** Whoever only scrolls by has not seen them. */
const SEEN_AFTER_MS = 500

/** A strip of people to follow. Its end leads to all of them. */
export function ProfileGrid({logContext}: {logContext: string}) {
  const {t} = useLingui()
  const moderationOpts = useModerationOpts()
  const all = useDialogControl()
  const {people, isPending, error, recId} = usePeopleToFollow('', ALL)
  // Cut before it is used anywhere, so the report never names a person beyond the twelfth.
  // Positions run from 0 to 11.
  const shown = people.slice(0, MOST_CARDS)
  // Called ahead of the early return below, as hooks must run in the same order at each render.
  useSeen({people: shown, isReady: !isPending && !error, logContext, recId})
  // Only a finished load may hide the strip. During loading the list is empty too, but the
  // placeholders should show.
  if (!isPending && !shown.length) return null
  return (
    <>
      <CardStrip
        title={t`People you may like`}
        action={
          <Button
            label={t`Search people`}
            size="tiny"
            shape="round"
            color="secondary"
            variant="ghost"
            hitSlop={8}
            onPress={() => openStripSearch({mode: 'search'})}
          >
            <ButtonIcon icon={Glass} />
          </Button>
        }
      >
        {isPending || !moderationOpts
          ? WAITING.map(key => <SuggestedFollowPlaceholder key={key} />)
          : [
              ...shown.map((profile, position) => (
                <SuggestedPerson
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

/**
 * Takes the two shared fields from the type the cards use, so both kinds of report stay in step.
 */
interface Seen extends Pick<SeenAs, 'logContext' | 'recId'> {
  people: readonly Person[]
  isReady: boolean
}

/** Tells once who was suggested. */
function useSeen({people, isReady, logContext, recId}: Seen) {
  const {metric} = useAnalytics()
  // An effect event sees the props of the latest render, so the timer reports the people shown
  // when it fires, and the effect needn't list them as dependencies.
  const tell = useEffectEvent(() => {
    people.forEach(({did}, position) => {
      metric('suggestedUser:seen', {logContext, recId, position, suggestedDid: did, category: null})
    })
  })
  // Reduced to a boolean, so a new array with the same people doesn't restart the timer below.
  const isThere = isReady && people.length > 0
  useEffect(() => {
    if (!isThere) return
    const timer = setTimeout(tell, SEEN_AFTER_MS)
    // Stops the report if the strip goes away early: unmounted after 300 ms, it tells nothing, as
    // the 500 ms have not passed.
    return () => clearTimeout(timer)
  }, [isThere])
}

/**
 * Has a fixed width but takes its height from the strip.
 */
function SeeMoreSuggestedProfilesCard({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const Arrow = useReading().either(ArrowRight, ArrowLeft)
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t`See all people`}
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
      <Text style={[a.text_md, a.font_medium, a.text_center]}>{t`See all`}</Text>
    </Pressable>
  )
}
