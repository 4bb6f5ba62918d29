/*
 * Lists people whom the typed words may mean, above the field where they are typed. The trimmed
 * words go to the user search, its results are joined with profiles, and a row opens the profile
 * by its did. The list keeps the last settled result while the next is loading, so it does not
 * flicker with each letter. With nobody to show, the card is not drawn at all.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, ScrollView, StyleSheet, View} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {moderateProfile} from '@/atproto/moderation/decide'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Eyebrow} from '@/components/search/Eyebrow'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {sanitizeHandle} from '@/lib/strings/handles'
import {countsAsSearch} from '@/lib/strings/limits'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useModerationOpts} from '@/state/moderation/options'
import {type Found, useFoundPeople} from '@/state/search/found-people'
import {useMirvakSearchUsers} from '@/state/search/queries/own'
import {useOpenFromAsk} from './open'

/**
 * Applied to the rows alone; usePeople returns everybody it found.
 */
const MOST_PEOPLE = 4

interface Props {
  /** What is typed, while nobody else asks for it. */
  query: string
}

/** Whom the typed words may mean. */
export function AskPeople({query}: Props) {
  const {t} = useLingui()
  // Trimmed, so that a space at the end does not start another search.
  const people = usePeople(query.trim())
  const open = useOpenFromAsk()
  const isLarge = useIsTextLarge()
  const {bg_contrast_25} = useTheme().atoms
  if (!people.length) return null
  return (
    <Animated.View
      testID="askSuggestions"
      entering={FadeIn.duration(160)}
      style={[styles.card, bg_contrast_25]}
    >
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.list}>
        {!isLarge && (
          <View style={styles.eyebrow}>
            <Eyebrow text={t`People`} />
          </View>
        )}
        {people.slice(0, MOST_PEOPLE).map(found => (
          <Person
            key={found.user.did}
            found={found}
            onPress={() => {
              // The keyboard goes first, or it would still be up while the profile opens.
              dismissKeyboard()
              open('Profile', {name: found.user.did})
            }}
          />
        ))}
      </ScrollView>
    </Animated.View>
  )
}

/** Whom the words find. While more is typed, those found before stay until the next are known. */
function usePeople(words: string): readonly Found[] {
  // The pages are put into one list, which is empty until the first has arrived.
  const {data, isPending, isError} = useMirvakSearchUsers(words)
  const {people, isLoading} = useFoundPeople(data?.pages.flatMap(({users}) => users) ?? [])
  // What is on screen, with its dids as one string to compare by. It starts with whatever is known
  // at the first render.
  const [shown, show] = useState({dids: '', people})
  // Settled means that the words do not count as a search, that the search failed, or that both
  // the search and the profiles are done. The first case has to be named, as a query that never
  // runs stays pending.
  const isKnown = !countsAsSearch(words) || isError || !(isPending || isLoading)
  // People may come as a new array on each render, so the dids are compared instead: the same
  // people in the same order are no change.
  const dids = people.map(({user}) => user.did).join()
  // State is set while rendering, so React renders again before it draws the old list. Without the
  // comparison this would never end.
  if (isKnown && dids !== shown.dids) show({dids, people})
  return shown.people
}

function Person({found: {user, profile}, onPress}: {found: Found; onPress: () => void}) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {listed, row, textStart} = useReading()
  const press = useIslandPress()
  const opts = useModerationOpts()
  // Stays empty until both the profile and the options are there; the name and the avatar are then
  // drawn without a decision.
  const moderation = profile && opts && moderateProfile(profile, opts)
  const handle = sanitizeHandle(user.handle, '@')
  // An empty display name in the profile gives way to the one from the search, hence || and not
  // ??.
  const name = createSanitizedDisplayName(
    {handle: user.handle, displayName: profile?.displayName || user.displayName},
    true,
    moderation?.ui('displayName'),
  )
  return (
    <Pressable
      testID="askPerson"
      accessibilityRole="button"
      accessibilityLabel={listed([name, handle])}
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
  card: {flexShrink: 1, borderRadius: 26, borderCurve: 'continuous', overflow: 'hidden'},
  list: {paddingVertical: 6},
  eyebrow: {paddingHorizontal: 18, paddingTop: 4, paddingBottom: 2},
  person: {minHeight: 52, alignItems: 'center', gap: 12, paddingHorizontal: 18},
})
