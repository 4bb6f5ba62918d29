import {useLingui} from '@lingui/react/macro'
import {Text as PlatformText, Pressable, View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {useFormatPostStatCount} from '@/components/posts/CountWheel/format'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ReactionMap} from '@/lib/posts/api/reactions'
import {heldBy} from '@/lib/posts/reactions'
import {useAgent} from '@/state/session'

interface Props {
  reactions: ReactionMap
  onToggleReaction: (emoji: string) => void
}

/** A post's emojis with their counts, the most used first. The reader's own one is marked. */
export function PostReactionsDisplay({reactions, onToggleReaction}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const format = useFormatPostStatCount()
  const held = heldBy(reactions, useAgent().did)
  const row = useRow()
  const shown = Object.entries(reactions).sort(([, one], [, other]) => other.count - one.count)
  return (
    <View style={[row, a.flex_wrap, a.gap_xs]}>
      {shown.map(([emoji, {count}]) => (
        <Pressable
          key={emoji}
          accessibilityRole="button"
          accessibilityLabel={t`${emoji}, ${format(count)}`}
          aria-selected={emoji === held}
          hitSlop={{top: 6, bottom: 6}}
          onPress={() => onToggleReaction(emoji)}
          style={[
            a.flex_row,
            a.align_center,
            a.gap_xs,
            a.px_sm,
            a.rounded_full,
            {height: 32},
            emoji === held ? {backgroundColor: palette.primary_50} : atoms.bg_contrast_50,
          ]}
        >
          <PlatformText style={[atoms.text, {fontSize: 15}]}>{emoji}</PlatformText>
          <Text
            style={[
              a.text_xs,
              a.font_semi_bold,
              a.tabular,
              emoji === held ? {color: palette.primary_700} : atoms.text_contrast_medium,
            ]}
          >
            {format(count)}
          </Text>
        </Pressable>
      ))}
    </View>
  )
}
