/*
 * Shows what typed words can lead to: a row that searches for them and, below it, up to four
 * people. The trimmed words go through a user search, and the users found go through a second hook
 * that pairs them with profiles. The list on the screen is held in state and replaced only once a
 * new result is settled, so it doesn't flicker between letters. Taps leave through the two
 * callbacks, with the trimmed words or the person's did.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {moderateProfile} from '@/atproto/moderation/decide'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Eyebrow} from '@/components/search/Eyebrow'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {countsAsSearch} from '@/lib/search/words'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {sanitizeHandle} from '@/lib/strings/handles'
import {type Found, useFoundPeople} from '@/screens/search/SearchResults/people'
import {useModerationOpts} from '@/state/moderation/options'
import {useMirvakSearchUsers} from '@/state/search/queries/own'
import {LineRow} from './LineRow'

/**
 * Cuts only what is drawn; the held list keeps everyone who was found.
 */
const MOST_PEOPLE = 4

interface Props {
  query: string
  onSearch: (words: string) => void
  onProfile: (did: string) => void
}

/** What typed words may lead to before they are sent: a search for them, and people. */
export function IslandSuggestions({query, onSearch, onProfile}: Props) {
  const {t} = useLingui()
  // Trimmed once, so the label, the search and the people lookup share the same words, and a space
  // typed at the end changes none of them.
  const words = query.trim()
  const people = usePeople(words)
  return (
    <View>
      <LineRow
        strong
        icon={Glass}
        label={t`Search for “${words}”`}
        hint={t`Shows everything that fits`}
        onPress={() => onSearch(words)}
      />
      {people.length > 0 && (
        <Animated.View entering={FadeIn.duration(160)}>
          <View style={styles.eyebrow}>
            <Eyebrow text={t`People`} />
          </View>
          {people.slice(0, MOST_PEOPLE).map(found => (
            <Person key={found.user.did} found={found} onPress={() => onProfile(found.user.did)} />
          ))}
        </Animated.View>
      )}
    </View>
  )
}

/** Whom the words find. While more is typed, those found before stay until the next are known. */
function usePeople(words: string): readonly Found[] {
  const {data, isPending, isError} = useMirvakSearchUsers(words)
  // The pages are joined in order into one list. Before there is data an empty list goes in, so
  // that the hook still runs on every render.
  const {people, isLoading} = useFoundPeople(data?.pages.flatMap(({users}) => users) ?? [])
  const [shown, show] = useState({dids: '', people})
  // A result is settled when the words don't count as a search, when the request failed, or when
  // neither step is loading any more. The first two hold even if a step still reports loading, so
  // people found earlier don't linger for words that no longer ask for anyone.
  const isKnown = !countsAsSearch(words) || isError || !(isPending || isLoading)
  // The joined dids stand for the list, since the array itself may be a new one on each render.
  // Going from "a,b" to "b,a" or "a" counts as a change; a new array with the same people in the
  // same order does not.
  const dids = people.map(({user}) => user.did).join()
  // Sets state while rendering, which React allows for a component's own state: it renders again
  // before the children do, so the old list isn't drawn first. The comparison ends this, as the
  // second pass finds equal dids; without it the renders would not stop.
  if (isKnown && dids !== shown.dids) show({dids, people})
  return shown.people
}

function Person({found: {user, profile}, onPress}: {found: Found; onPress: () => void}) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {row, textStart} = useReading()
  const press = useIslandPress()
  const opts = useModerationOpts()
  // Stays empty while the profile or the options are missing, and the optional calls below then
  // pass no decision on.
  const moderation = profile && opts && moderateProfile(profile, opts)
  const handle = sanitizeHandle(user.handle, '@')
  // The profile's name comes first, then the name from the search, then the handle. `||` also
  // passes over an empty name, which `??` would keep.
  const name = sanitizeDisplayName(
    profile?.displayName || user.displayName || sanitizeHandle(user.handle),
    moderation?.ui('displayName'),
  )
  return (
    <Pressable
      testID="askPerson"
      accessibilityRole="button"
      accessibilityLabel={`${name}, ${handle}`}
      accessibilityHint={t`Opens the profile`}
      {...press(onPress)}
      style={({pressed}) => [row, styles.person, pressed && {opacity: 0.5}]}
    >
      <UserAvatar
        type="user"
        size={36}
        name={name}
        avatar={profile?.avatar}
        moderation={moderation?.ui('avatar')}
      />
      <View style={a.flex_1}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, textStart]}>
          {name}
        </Text>
        <Text numberOfLines={1} style={[a.text_sm, textStart, text_contrast_medium]}>
          {handle}
        </Text>
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  eyebrow: {paddingHorizontal: 18, paddingTop: 4, paddingBottom: 2},
  person: {minHeight: 52, alignItems: 'center', gap: 12, paddingHorizontal: 18},
})
