/*
 * Draws the single line that takes the place of a reply kept out of sight. One cause is picked
 * from the item's moderation for content lists, and its description gives both the icon and the
 * words. A press hands over to onOpen, unless moderation allows no override.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {useIslandPress} from '@/components/island/press'
import {useRow} from '@/components/kit/row'
import {
  type ShownCause,
  useModerationCauseDescription,
} from '@/components/moderation/cause-description'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ThreadPostItem} from '@/state/posts/queries/thread/types'

interface Props {
  item: ThreadPostItem
  onOpen: () => void
}

/**
 * Used where moderation itself names no cause, so that the description below has one to work with.
 */
const byAuthor: ShownCause = {type: 'reply-hidden', source: {type: 'user', did: ''}, priority: 6}

/** Says why a reply is out of sight, and opens it. */
export function CoveredReply({item, onOpen}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const press = useIslandPress()
  const row = useRow()
  // noOverride does more than disable the press: the hint and the word at the end go too, so that
  // nothing promises an opening.
  const {blurs, filters, noOverride} = item.moderation.ui('contentList')
  // A blur goes before a filter, and of several causes just the first is named.
  const {icon: Icon, name} = useModerationCauseDescription(blurs[0] ?? filters[0] ?? byAuthor)
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={name}
      accessibilityHint={noOverride ? undefined : t`Shows the reply`}
      disabled={noOverride}
      {...press(onOpen)}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_sm,
        a.px_md,
        a.rounded_md,
        {minHeight: 44},
        pressed ? atoms.bg_contrast_50 : atoms.bg_contrast_25,
      ]}
    >
      <Icon size="sm" fill={atoms.text_contrast_low.color} />
      <Text numberOfLines={1} style={[a.flex_1, a.text_sm, atoms.text_contrast_medium]}>
        {name}
      </Text>
      {!noOverride && <Text style={[a.text_sm, {color: palette.primary_600}]}>{t`Show`}</Text>}
    </Pressable>
  )
}
