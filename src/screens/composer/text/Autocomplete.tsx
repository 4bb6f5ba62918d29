/*
 * Lists people whose names or handles may complete a mention, and hands the pressed one's handle
 * back to the text field. The prefix drives the query, and its answer is cut to a few cards. While
 * there are no cards, a single line tells whether the search is running, has failed or found
 * nobody. Putting the handle into the text is left to the caller.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import Animated, {FadeInDown, FadeOut} from 'react-native-reanimated'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {ProfileBadge} from '@/components/people/VerificationCheck/ProfileBadge'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useActorAutocompleteQuery} from '@/state/people/queries/actor-autocomplete'
import {useFollowed} from '../GrowingScroll'

interface Props {
  /** What is written after the at sign. */
  prefix: string
  /**
   * Gets the handle as the profile holds it, not the form that displayHandle draws on the card.
   */
  onSelect: (handle: string) => void
}

/**
 * Keeps the list short, as it stands right under the text that is being written.
 */
const MOST = 5

/** Offers the people who may be meant by the mention that is being written. */
export function Autocomplete({prefix, onSelect}: Props) {
  const {atoms} = useTheme()
  const {data, error, isFetching} = useActorAutocompleteQuery(prefix, true)
  const followed = useFollowed()
  // Stands below the hooks, which React needs to run in the same order each time, whether or not
  // there is a prefix.
  if (!prefix) return null
  // Before the first answer there is no data, which gives an empty list and so the line of text
  // instead of cards. Cards that are there stay through a new search or an error, since that line
  // is drawn only when the list is empty. A running search is told before an error, so a retry
  // does not show the old failure.
  const found = data?.slice(0, MOST) ?? []
  return (
    <Animated.View
      ref={followed}
      testID="mentionSuggestions"
      entering={FadeInDown.duration(200)}
      exiting={FadeOut.duration(100)}
      style={[
        a.mt_sm,
        a.rounded_sm,
        a.border,
        a.overflow_hidden,
        atoms.bg,
        atoms.border_contrast_high,
      ]}
    >
      {found.map((profile, index) => (
        <AutocompleteProfileCard
          key={profile.did}
          profile={profile}
          index={index}
          count={found.length}
          onPress={() => onSelect(profile.handle)}
        />
      ))}
      {!found.length && (
        <Text style={[a.px_md, a.py_md, atoms.text_contrast_medium]}>
          {isFetching ? (
            <Trans>Looking for people…</Trans>
          ) : error ? (
            cleanError(error)
          ) : (
            <Trans>Nobody found</Trans>
          )}
        </Text>
      )}
    </Animated.View>
  )
}

interface CardProps {
  profile: ProfileViewBasic
  index: number
  /**
   * Tells a card whether it is the last. Of five, those at 0 to 3 get a line beneath them and the
   * one at 4 does not, as the frame closes the list there.
   */
  count: number
  onPress: () => void
}

function AutocompleteProfileCard({profile, index, count, onPress}: CardProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  // Used for the text, the avatar and the screen reader's label alike, so that all three name the
  // person in the same way.
  const name = createSanitizedDisplayName(profile)
  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={t`Mention ${name}`}
      onPress={onPress}
      style={[
        reading.row,
        a.align_center,
        a.gap_md,
        a.px_md,
        a.py_sm,
        index < count - 1 && [a.border_b, atoms.border_contrast_low],
      ]}
    >
      <UserAvatar size={36} avatar={profile.avatar} name={name} />
      <View style={a.flex_1}>
        <View style={[reading.row, a.align_center, a.gap_xs]}>
          <Text emoji numberOfLines={1} style={[a.flex_shrink, a.font_semi_bold, a.leading_snug]}>
            {name}
          </Text>
          <ProfileBadge profile={profile} />
        </View>
        <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
          {displayHandle(profile.handle)}
        </Text>
      </View>
    </Press>
  )
}
