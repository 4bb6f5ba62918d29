/*
 * Lays out followers, follows and posts in a row, each as a figure over its word. The numbers are
 * read from the told profile and written by one shared formatter. Followers and follows are given
 * a link's press handler and so become buttons; posts gets none and stays plain text.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {type GestureResponderEvent, Pressable, View} from 'react-native'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {useReading} from '@/components/kit/reading'
import {useLink} from '@/components/Link/useLink'
import {useFormatPostStatCount} from '@/components/posts/CountWheel/format'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {makeProfileLink} from '@/lib/links/makers'
import {useToldProfile} from '@/state/cache/profile-shadow'

interface ColumnProps {
  testID?: string
  /** As it is written. */
  count: string
  label: string
  /**
   * Without it the column is no button at all, just two texts.
   */
  onPress?: (event: GestureResponderEvent) => void
  alignEnd?: boolean
}

/** One figure over what it counts. */
export function MetricColumn({testID, count, label, onPress, alignEnd = false}: ColumnProps) {
  const {atoms} = useTheme()
  const reading = useReading()
  // Built once for both returns, so that it looks the same with and without a press.
  const column = (
    <View style={[alignEnd ? reading.alignEnd : reading.alignStart, {minWidth: 56}]}>
      <Text testID={testID} style={[a.text_xl, a.font_bold, a.leading_tight, a.tabular]}>
        {count}
      </Text>
      <Text style={[a.text_xs, a.leading_tight, atoms.text_contrast_medium, {marginTop: 2}]}>
        {label}
      </Text>
    </View>
  )
  if (!onPress) return column
  // The spoken label joins figure and word: a count of "12" over "followers" is read as "12
  // followers", as one button.
  return (
    <Pressable
      role="button"
      accessibilityLabel={`${count} ${label}`}
      accessibilityHint=""
      hitSlop={8}
      onPress={onPress}
      style={({pressed}) => pressed && {opacity: 0.6}}
    >
      {column}
    </Pressable>
  )
}

/** How many follow an account, how many it follows, and how much it has written. */
export function ProfileHeaderMetrics({profile: held}: {profile: ProfileViewDetailed}) {
  const {t} = useLingui()
  // Writes the figure alone. The word below is chosen by the raw number, so in English 1 gives
  // "follower" and 0 gives "followers".
  const format = useFormatPostStatCount()
  const reading = useReading()
  const profile = useToldProfile(held)
  // A missing count reads as 0. Whoever renders this has to hold it back while the figures are
  // unknown, as the standard header does for a placeholder.
  const {followersCount = 0, followsCount = 0, postsCount = 0} = profile
  // No text is needed: each link gives only its onPress, and the words come from the column's
  // label.
  const link = {displayText: ''}
  const followers = useLink({...link, to: makeProfileLink(profile, 'followers')})
  const follows = useLink({...link, to: makeProfileLink(profile, 'follows')})
  return (
    <View style={[reading.row, a.flex_wrap, a.gap_xl]}>
      <MetricColumn
        testID="profileHeaderFollowersCount"
        count={format(followersCount)}
        label={t`${plural(followersCount, {one: 'follower', other: 'followers'})}`}
        onPress={followers.onPress}
      />
      <MetricColumn
        testID="profileHeaderFollowsCount"
        count={format(followsCount)}
        label={t({message: 'following', context: 'Under the number of people one follows'})}
        onPress={follows.onPress}
      />
      <MetricColumn
        testID="profileHeaderPostsCount"
        count={format(postsCount)}
        label={t`${plural(postsCount, {one: 'post', other: 'posts'})}`}
      />
    </View>
  )
}
