/*
 * Shows a small fading card of people who match the typed text. The query's results are filtered
 * by the moderation options, cut to a fixed number and drawn as rows. Pressing a row gives the
 * whole profile to the caller. Each row moderates its profile again, for the display name and the
 * avatar.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import {readingOf, useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {sanitizeHandle} from '@/lib/strings/handles'
import {useModerationOpts} from '@/state/moderation/options'
import {useActorAutocompleteQuery} from '@/state/people/queries/actor-autocomplete'
import {usePalette} from './palette'

/**
 * Serves both as the limit handed to the query and as the cut on the rows drawn.
 */
const MOST = 5

interface Props {
  query: string
  /**
   * Set by the caller for the rows, which take their direction from it and not from the app's own
   * reading direction.
   */
  isRTL: boolean
  onPickPerson: (profile: ProfileViewBasic) => void
}

/** People whose names begin with what is typed. */
export function HomeSearchSuggestions({query, isRTL, onPickPerson}: Props) {
  const {data = []} = useActorAutocompleteQuery(query, true, MOST)
  const opts = useModerationOpts()
  const ink = usePalette()
  // As long as the options are missing nobody passes, so no profile is shown unmoderated. People
  // who are filtered out are not replaced: of five found with two hidden, three rows remain.
  const people = data.filter(
    profile => opts && !moderateProfile(profile, opts).ui('profileList').filter,
  )
  // Text of spaces alone counts as empty, though the query above receives it untrimmed. An empty
  // card is not drawn either.
  if (!query.trim() || !people.length) return null
  return (
    <Animated.View
      entering={FadeIn.duration(140)}
      exiting={FadeOut.duration(100)}
      style={[styles.card, {backgroundColor: ink.card, borderColor: ink.cardEdge}]}
    >
      {people.slice(0, MOST).map(profile => (
        <Person
          key={profile.did}
          profile={profile}
          isRTL={isRTL}
          onPress={() => onPickPerson(profile)}
        />
      ))}
    </Animated.View>
  )
}

interface PersonProps {
  profile: ProfileViewBasic
  isRTL: boolean
  onPress: () => void
}

/**
 * One row, pressed as a whole. Name and handle are cut to one line each.
 */
function Person({profile, isRTL, onPress}: PersonProps) {
  const {listed} = useReading()
  const {t} = useLingui()
  const {atoms} = useTheme()
  // Only the layout follows `isRTL`; `listed`, which joins the spoken label, comes from the
  // reading context.
  const {row, textStart} = readingOf(isRTL)
  const opts = useModerationOpts()
  const {displayName, handle, avatar, associated} = profile
  const moderation = opts && moderateProfile(profile, opts)
  // The display name goes through its own moderation result, and the same cleaned name serves the
  // text, the avatar and the spoken label.
  const name = createSanitizedDisplayName(profile, true, moderation?.ui('displayName'))
  const shownHandle = sanitizeHandle(handle, '@')
  return (
    <Pressable
      testID="homeSearchPerson"
      accessibilityRole="button"
      accessibilityLabel={displayName ? listed([name, shownHandle]) : shownHandle}
      accessibilityHint={t`Opens the profile`}
      onPress={onPress}
      style={({pressed}) => [row, styles.person, pressed && {opacity: 0.6}]}
    >
      <UserAvatar
        size={36}
        avatar={avatar}
        name={name}
        type={associated?.labeler ? 'labeler' : 'user'}
        moderation={moderation?.ui('avatar')}
      />
      <View style={a.flex_1}>
        <Text emoji numberOfLines={1} style={[styles.name, textStart]}>
          {name}
        </Text>
        <Text numberOfLines={1} style={[styles.handle, textStart, atoms.text_contrast_medium]}>
          {shownHandle}
        </Text>
      </View>
    </Pressable>
  )
}

/**
 * The two text lines are 20 and 17 high, 37 together, about as tall as the avatar of 36, so both
 * fit in the least row height of 52.
 */
const styles = StyleSheet.create({
  card: {
    marginHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 26,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  person: {minHeight: 52, alignItems: 'center', gap: 12, paddingHorizontal: 14},
  name: {fontSize: 15, lineHeight: 20, fontWeight: '600'},
  handle: {fontSize: 13, lineHeight: 17},
})
