/*
 * Draws past searches: a heading with a button to clear, a sideways strip of people, and a row for
 * each term. The lists belong to the parent, which also hears of each pick and each removal, so
 * nothing is stored here. RecentProfileItem draws one person of the strip and works out for itself
 * how that profile is moderated.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, ScrollView, StyleSheet, View} from 'react-native'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import {useReading} from '@/components/kit/reading'
import {Link} from '@/components/Link/Link'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {ProfileBadge} from '@/components/people/VerificationCheck/ProfileBadge'
import {ClockGlyph, CrossMark} from '@/components/search/marks'
import {RecentRow} from '@/components/search/RecentRow'
import {BlockDrawerGesture} from '@/components/sideways/BlockDrawerGesture'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {makeProfileLink} from '@/lib/links/makers'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useModerationOpts} from '@/state/moderation/options'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'

interface Props {
  /**
   * A term is its own React key, so the list must not hold the same one twice.
   */
  terms: readonly string[]
  /**
   * Keyed by did, so one person may stand here only once.
   */
  profiles: readonly ProfileViewDetailed[]
  /** So many faces are on their way. */
  waiting: number
  onPickTerm: (term: string) => void
  onRemoveTerm: (term: string) => void
  /**
   * The link in the item leads to the profile; this only tells the parent who was picked.
   */
  onPickProfile: (profile: ProfileViewDetailed) => void
  onRemoveProfile: (profile: ProfileViewDetailed) => void
  onClear: () => void
}

/** What was searched for, and whose profiles were opened from there. */
export function SearchHistory({
  terms,
  profiles,
  waiting,
  onPickTerm,
  onRemoveTerm,
  onPickProfile,
  onRemoveProfile,
  onClear,
}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row, mirror} = useReading()
  // Goes into the padding of the content rather than around the list, so rows may pass beneath the
  // bottom bar while the last one can still be scrolled clear of it.
  const bottom = useBottomBarOffset(24)
  const quiet = atoms.text_contrast_medium
  // Both scroll views let handled taps through: with the keyboard up, the first tap on a row would
  // otherwise only close it. The strip is there for faces and placeholders alike: no profiles and
  // a waiting of 3 draw three grey circles, while none of either leaves the strip out.
  return (
    <ScrollView
      testID="searchHistory"
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      contentContainerStyle={[a.gap_md, a.pt_md, {paddingBottom: bottom}]}
    >
      <View style={[row, a.align_center, a.gap_sm, a.px_lg]}>
        <ClockGlyph color={quiet.color} />
        <Text
          accessibilityRole="header"
          style={[a.flex_1, a.text_sm, a.font_semi_bold, quiet]}
        >{t`Recent searches`}</Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t`Clear recent searches`}
          hitSlop={14}
          onPress={onClear}
          style={({pressed}) => pressed && {opacity: 0.5}}
        >
          <Text style={[a.text_sm, a.font_semi_bold, quiet]}>{t`Clear`}</Text>
        </Pressable>
      </View>
      {profiles.length + waiting > 0 && (
        <BlockDrawerGesture>
          <ScrollView
            horizontal
            keyboardShouldPersistTaps="handled"
            showsHorizontalScrollIndicator={false}
            // It begins where reading does: mirrored as a whole, and each of its pieces back.
            style={[{flexGrow: 0}, mirror]}
            contentContainerStyle={[a.gap_sm, a.px_md]}
          >
            {profiles.map(profile => (
              <RecentProfileItem
                key={profile.did}
                profile={profile}
                onPress={() => onPickProfile(profile)}
                onRemove={() => onRemoveProfile(profile)}
              />
            ))}
            {Array.from({length: waiting}, (_, index) => (
              <View key={index} style={styles.person}>
                <View style={[styles.face, atoms.bg_contrast_50]} />
              </View>
            ))}
          </ScrollView>
        </BlockDrawerGesture>
      )}
      <View>
        {terms.map(term => (
          <RecentRow
            key={term}
            text={term}
            mark="search"
            hint={t`Searches for this again`}
            onPress={() => onPickTerm(term)}
            removeHint={t`Removes it from your searches`}
            onRemove={() => onRemoveTerm(term)}
          />
        ))}
      </View>
    </ScrollView>
  )
}

interface ItemProps {
  profile: ProfileViewDetailed
  onPress: () => void
  onRemove: () => void
}

/**
 * One person in the strip, with a small cross over the corner. The cross is a sibling of the link
 * and not inside it, so pressing it removes the person without opening the profile.
 */
function RecentProfileItem({profile, onPress, onRemove}: ItemProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // The strip is mirrored as a whole, so this piece has to be mirrored back or its name would be
  // drawn reversed. atEnd keeps the cross on the side where reading ends.
  const {row, atEnd, mirror} = useReading()
  const opts = useModerationOpts()
  // Stays undefined while the options are not there. Name and avatar then get undefined in place
  // of their part of the decision.
  const moderation = opts && moderateProfile(profile, opts)
  // One sanitized name serves the avatar, the text and both labels, so what is read aloud agrees
  // with what is seen.
  const name = createSanitizedDisplayName(profile, true, moderation?.ui('displayName'))
  return (
    <View style={[styles.person, mirror]}>
      <Link
        testID="recentPerson"
        to={makeProfileLink(profile)}
        label={t`${name}’s profile`}
        onPress={onPress}
        style={[a.flex_col, a.align_center, a.gap_xs, a.w_full]}
      >
        <UserAvatar
          size={FACE}
          avatar={profile.avatar}
          name={name}
          type={profile.associated?.labeler ? 'labeler' : 'user'}
          moderation={moderation?.ui('avatar')}
        />
        <View style={[row, a.align_center, a.justify_center, a.gap_2xs, a.w_full]}>
          <Text
            emoji
            numberOfLines={1}
            style={[a.flex_shrink, a.text_xs, a.leading_snug, a.text_center]}
          >
            {name}
          </Text>
          <ProfileBadge profile={profile} />
        </View>
      </Link>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`Remove “${name}”`}
        hitSlop={8}
        onPress={onRemove}
        style={({pressed}) => [
          styles.cross,
          atEnd(4),
          atoms.bg_contrast_100,
          {borderColor: atoms.bg.backgroundColor},
          pressed && {opacity: 0.5},
        ]}
      >
        <CrossMark size={8} color={atoms.text.color} />
      </Pressable>
    </View>
  )
}

/**
 * Declared below the component that reads it, which works because the component runs only after
 * the module has loaded. The avatar and the placeholder both take their size from it, so a face
 * does not change size as it arrives.
 */
const FACE = 56

/**
 * A placeholder uses the same 76 wide box as a person, so the strip keeps its length when faces
 * come in; the margin of 20 under the grey circle holds room for the name. Half of each size makes
 * a circle: 56 with a radius of 28, and 22 with 11. The cross is lifted off the face by a border
 * in the colour of the background.
 */
const styles = StyleSheet.create({
  person: {width: 76, alignItems: 'center'},
  face: {width: FACE, height: FACE, borderRadius: FACE / 2, marginBottom: 20},
  cross: {
    position: 'absolute',
    top: -2,
    width: 22,
    height: 22,
    borderRadius: 11,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
