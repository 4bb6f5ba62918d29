/*
 * Draws a pressable news row out of a headline, a line on who wrote it and when, and the
 * overlapping avatars of its outlets. StoryRow turns a whole story into the props of NewsRow,
 * which can also be given a single item directly. The faces come from the items, while the words
 * beside them come from the caller.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useTickEveryMinute} from '@/state/device/tick'
import type {NewsItem} from '@/state/home/queries/news/news'
import type {NewsStory} from '@/state/home/useNewsStories'

const FACE = 18
const RING = 2
/**
 * Added to RING for the negative margin: each later face moves back by 8 over the one before. The
 * ring has the background's colour, so it shows as a thin gap between two faces.
 */
const OVERLAP = 6
const MOST_FACES = 3

/** Who tells of it: the first three. */
export function Faces({items}: {items: readonly NewsItem[]}) {
  const {row, marginStart} = useReading()
  const {bg} = useTheme().atoms
  // One face for each did. A Map keeps the place of a key's first entry but the value of its last,
  // so over the reversed list the earliest item gives the avatar and the latest one the place: A1,
  // B, A2 becomes B, A1. toReversed copies, which leaves the caller's list as it was.
  const outlets = [...new Map(items.toReversed().map(item => [item.did, item])).values()].reverse()
  return (
    <View aria-hidden style={row}>
      {outlets.slice(0, MOST_FACES).map(({did, name, avatar}, at) => (
        <View
          key={did}
          style={[a.rounded_full, bg, {padding: RING}, at > 0 && marginStart(-OVERLAP - RING)]}
        >
          <UserAvatar noBorder size={FACE} avatar={avatar} name={name} />
        </View>
      ))}
    </View>
  )
}

export function useOutletCount() {
  const {t} = useLingui()
  return (outlets: number) => t`${plural(outlets, {one: '# outlet', other: '# outlets'})}`
}

interface RowProps {
  items: readonly NewsItem[]
  who: string
  at: string
  headline: string
  hint: string
  onPress: () => void
  testID?: string
}

/** A headline, and above it who wrote it and when. */
export function NewsRow({items, who, at, headline, hint, onPress, testID}: RowProps) {
  const {listed, row, textStart, inLine} = useReading()
  const {atoms} = useTheme()
  const timeAgo = useGetTimeAgo()
  // The age is measured against this value, so the row shows a newer age when the hook gives a
  // newer time.
  const now = useTickEveryMinute()
  const press = useIslandPress()
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={listed([who, headline])}
      accessibilityHint={hint}
      {...press(onPress)}
      style={({pressed}) => [a.gap_xs, a.px_lg, a.py_md, pressed && atoms.bg_contrast_25]}
    >
      <View style={[row, a.align_center, a.gap_xs]}>
        <Faces items={items} />
        <Text
          emoji
          numberOfLines={1}
          style={[a.flex_1, a.text_sm, textStart, atoms.text_contrast_medium]}
        >
          {inLine(who, timeAgo(at, now, {format: 'short'}))}
        </Text>
      </View>
      <Text
        emoji
        numberOfLines={3}
        style={[a.text_lg, a.font_semi_bold, a.leading_snug, textStart]}
      >
        {headline}
      </Text>
    </Pressable>
  )
}

/** A story among all. */
export function StoryRow({story, onPress}: {story: NewsStory; onPress: () => void}) {
  const {t} = useLingui()
  const countOf = useOutletCount()
  // With two or more outlets their count stands where the name would, as in "3 outlets". With one,
  // the lead's name does. NewsRow also speaks these words in its label.
  const {lead, items, outlets, at} = story
  return (
    <NewsRow
      testID="newsStory"
      items={items}
      who={outlets > 1 ? countOf(outlets) : lead.name}
      at={at}
      headline={lead.headline}
      hint={t({message: 'Opens the story', context: 'News'})}
      onPress={onPress}
    />
  )
}
