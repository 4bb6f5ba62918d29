/*
 * Draws one centred column under a view header without a title: picture, name and, where there is
 * one, the description. It shows only what the profile passed in carries, so whoever renders it
 * must have a profile already.
 */
import {View} from 'react-native'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {titleLeading} from '@/components/kit/title-leading'
import * as Layout from '@/components/Layout'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useSafeAreaInsets} from '@/platform/safe-area'

/** All that the games know of somebody: a picture, a name and a few words. */
export function PlayerProfile({profile}: {profile: ProfileViewDetailed}) {
  const {atoms} = useTheme()
  // The screen around this is laid out without a top inset, so the room is added here as padding.
  // Without it the header would lie under the status bar.
  const {top} = useSafeAreaInsets()
  const {avatar, description} = profile
  // The picture, the heading and the heading's line height are all given this one string.
  const name = createSanitizedDisplayName(profile)
  return (
    <View style={[a.flex_1, {paddingTop: top}]}>
      <Layout.ViewHeader title="" />
      <Layout.Content contentContainerStyle={[a.align_center, a.gap_md, a.px_2xl, a.pt_xl]}>
        <UserAvatar size={112} avatar={avatar} name={name} />
        <Text
          emoji
          accessibilityRole="header"
          numberOfLines={3}
          style={[a.text_3xl, a.font_bold, a.text_center, titleLeading(name)]}
        >
          {name}
        </Text>
        {!!description && (
          <Text emoji style={[a.text_md, a.leading_snug, a.text_center, atoms.text_contrast_high]}>
            {description}
          </Text>
        )}
      </Layout.Content>
    </View>
  )
}
