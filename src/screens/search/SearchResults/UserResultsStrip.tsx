/*
 * Draws a sideways strip of people under a header, each with a face, a name and a handle. The
 * strip hands its length to the header, which decides from it whether to offer the whole list, and
 * turns each person into a bubble whose press brings that same person back to the caller. With no
 * people nothing is drawn, the header included.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, ScrollView, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {BlockDrawerGesture} from '@/components/sideways/BlockDrawerGesture'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTextScale, useTheme} from '@/components/theme'
import {nameOrHandle} from '@/lib/strings/display-names'
import type {Found} from '@/state/search/found-people'

/**
 * The link needs more than this: 3 people show none, 4 show it.
 */
const MOST_WITHOUT_ALL = 3
const FACE = 56
const NAME_W = 72

interface HeaderProps {
  title: string
  count?: number
  onSeeAll?: () => void
}

/**
 * A missing `count` hides the header just as 0 does, so a caller that wants the title has to pass
 * one. The link also needs `onSeeAll`; without it a long list has a title only.
 */
export function SectionHeader({title, count, onSeeAll}: HeaderProps) {
  const {t} = useLingui()
  const {row, textStart} = useReading()
  const {link} = useLinkColor()
  // The hooks stand above this return, so their order holds when the count goes from 0 to 5.
  if (!count) return null
  return (
    <View style={[row, a.align_center, a.justify_between, a.px_lg]}>
      <Text accessibilityRole="header" style={[a.text_sm, a.font_bold, textStart]}>
        {title}
      </Text>
      {count > MOST_WITHOUT_ALL && onSeeAll && (
        <Pressable accessibilityRole="button" hitSlop={10} onPress={onSeeAll}>
          <Text style={[a.text_sm, {color: link}]}>{t`See all`}</Text>
        </Pressable>
      )}
    </View>
  )
}

/**
 * Reads the theme through a hook, so it has to be called at the top of a component like other
 * hooks.
 */
const useLinkColor = () => ({link: useTheme().palette.primary_600})

interface StripProps {
  /**
   * Each `did` becomes a React key, so a person may be in here only once.
   */
  people: readonly Found[]
  onPress: (person: Found) => void
  onSeeAll?: () => void
}

/** The people who fit, over the pictures. */
export function UserResultsStrip({people, onPress, onSeeAll}: StripProps) {
  const {t} = useLingui()
  const {mirror} = useReading()
  if (!people.length) return null
  return (
    <View style={[a.pt_sm, a.pb_md, a.gap_sm]}>
      <SectionHeader title={t`People`} count={people.length} onSeeAll={onSeeAll} />
      <BlockDrawerGesture>
        <ScrollView
          horizontal
          nestedScrollEnabled
          showsHorizontalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          // It begins where reading does: mirrored as a whole, and each of its pieces back.
          style={[{flexGrow: 0}, mirror]}
          contentContainerStyle={[a.px_md, a.gap_xs]}
        >
          {people.map(person => (
            <View key={person.user.did} style={mirror}>
              <UserBubble person={person} onPress={() => onPress(person)} />
            </View>
          ))}
        </ScrollView>
      </BlockDrawerGesture>
    </View>
  )
}

/**
 * Name and handle are each cut to one line on the screen, but the accessibility label carries both
 * whole.
 */
function UserBubble({person: {user, profile}, onPress}: {person: Found; onPress: () => void}) {
  const {atoms} = useTheme()
  const {listed} = useReading()
  // The text column grows with the text scale, and the bubble is 8 wider: at scale 1 they are 72
  // and 80, at 1.5 they are 108 and 116. The face stays at 56.
  const width = NAME_W * useTextScale()
  const name = nameOrHandle(user)
  return (
    <Pressable
      testID="userBubble"
      accessibilityRole="button"
      accessibilityLabel={listed([name, `@${user.handle}`])}
      onPress={onPress}
      style={({pressed}) => [a.align_center, {width: width + 8}, pressed && {opacity: 0.6}]}
    >
      <UserAvatar type="user" size={FACE} avatar={profile?.avatar} name={name} />
      <Text emoji numberOfLines={1} style={[a.text_xs, a.text_center, a.pt_xs, {width}]}>
        {name}
      </Text>
      <Text
        numberOfLines={1}
        style={[a.text_center, {width}, styles.handle, atoms.text_contrast_medium]}
      >
        @{user.handle}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  handle: {fontSize: 11, lineHeight: 14},
})
