/*
 * Draws a sideways row with one chip for each feed, the current one in inverted colours, and a
 * last button that leads to the Feeds screen. The choice itself belongs to the caller: a press
 * reports the descriptor through `onPick`, and `current` has to come back changed for another chip
 * to light up. The last button is not mirrored back as the chips are, since a plus looks the same
 * either way.
 */
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {Pressable, ScrollView} from 'react-native'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {DISCOVER, type FeedDescriptor, FOLLOWING} from '@/lib/api/feed/descriptor'
import type {HomeFeed} from './home-feeds'

/**
 * Shared by the chips and the last button, so that the row stays even. With a hitSlop of 6 above
 * and below, each asks for 32 + 6 + 6 = 44 points to touch, as far as the parent's bounds allow.
 */
const HEIGHT = 32

interface Props {
  feeds: readonly HomeFeed[]
  current: FeedDescriptor
  onPick: (feed: FeedDescriptor) => void
}

/** The feeds to choose from, above the first post. */
export function FeedChips({feeds, current, onPick}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigation()
  // A row that scrolls sideways is mirrored as a whole, and each of its pieces back.
  const mirror = useReading().mirror
  const names: Record<FeedDescriptor, string> = {
    [DISCOVER]: t`For you`,
    [FOLLOWING]: t({message: 'Following', context: 'The people one follows'}),
  }
  // `names` is typed as if it had every descriptor, yet it holds two, so a pinned feed finds
  // undefined there and falls back to its own display name.
  const nameOf = ({feed, info}: HomeFeed) => names[feed] ?? info?.displayName
  return (
    <ScrollView
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      style={mirror}
      contentContainerStyle={[a.gap_sm, a.px_lg, a.pb_xs]}
    >
      {feeds.map(item => {
        // Descriptors are strings and compare by value. If `current` is not among the feeds, no
        // chip is selected.
        const isCurrent = item.feed === current
        return (
          <Pressable
            key={item.feed}
            role="tab"
            aria-selected={isCurrent}
            hitSlop={{top: 6, bottom: 6}}
            onPress={() => onPick(item.feed)}
            style={({pressed}) => [
              a.justify_center,
              a.px_md,
              a.rounded_md,
              isCurrent ? atoms.bg_contrast_975 : atoms.bg_contrast_50,
              {height: HEIGHT},
              pressed && {opacity: 0.7},
              mirror,
            ]}
          >
            <Text
              numberOfLines={1}
              style={[
                a.text_xs,
                a.font_semi_bold,
                isCurrent ? atoms.text_inverted : atoms.text_contrast_high,
              ]}
            >
              {nameOf(item)}
            </Text>
          </Pressable>
        )
      })}
      <Pressable
        testID="openFeeds"
        role="button"
        accessibilityLabel={t`Find and arrange feeds`}
        hitSlop={{top: 6, bottom: 6}}
        onPress={() => navigation.navigate('Feeds')}
        style={({pressed}) => [
          a.align_center,
          a.justify_center,
          a.rounded_md,
          atoms.bg_contrast_50,
          {height: HEIGHT, width: 40},
          pressed && {opacity: 0.7},
        ]}
      >
        <Plus size="sm" fill={atoms.text_contrast_high.color} />
      </Pressable>
    </ScrollView>
  )
}
