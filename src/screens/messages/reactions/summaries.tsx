import {useLingui} from '@lingui/react/macro'
import {Text as PlatformText, Pressable, View} from 'react-native'
import type {MessageView, ReactionView} from '@/atproto/lexicon/chat'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {groupReactionsByEmoji} from '@/lib/messages/reaction-groups'
import {nameOrHandle} from '@/lib/strings/display-names'
import {type Member, useMessageChat} from '../message/context'

interface RowProps {
  message: MessageView
  convoMembers: readonly Member[]
}

/** Every emoji, and how many reactions there are. No page of the app has one by now. */
export function CompactReactionsRow({message, convoMembers}: RowProps) {
  const row = useRow()
  const {text, text_contrast_medium} = useTheme().atoms
  const groups = groupReactionsByEmoji(message.reactions, convoMembers)
  if (!groups.length) return null
  const total = groups.reduce((sum, {count}) => sum + count, 0)
  return (
    <View style={[row, a.align_center, a.gap_2xs]}>
      {groups.map(({emoji}) => (
        <PlatformText key={emoji} style={[a.text_sm, text]}>
          {emoji}
        </PlatformText>
      ))}
      <Text style={[a.text_sm, a.tabular, text_contrast_medium]}>{total}</Text>
    </View>
  )
}

/** The first few emojis, and how many others there are. */
export function ReactionsSummary({
  reactions,
  maxDisplay = 3,
}: {
  reactions: readonly ReactionView[]
  maxDisplay?: number
}) {
  const row = useRow()
  const {text, text_contrast_medium} = useTheme().atoms
  const emojis = [...new Set(reactions.map(({value}) => value))]
  const more = emojis.length - maxDisplay
  if (!emojis.length) return null
  return (
    <View style={[row, a.align_center, a.gap_2xs]}>
      {emojis.slice(0, maxDisplay).map(emoji => (
        <PlatformText key={emoji} style={[a.text_xs, text]}>
          {emoji}
        </PlatformText>
      ))}
      {more > 0 && <Text style={[a.text_xs, a.tabular, text_contrast_medium]}>{`+${more}`}</Text>}
    </View>
  )
}

/** One emoji to choose, with those who chose it before. No page of the app has one by now. */
export function ReactionPickerWithContext({
  message,
  convoMembers,
  emoji,
  onSelect,
}: RowProps & {emoji: string; onSelect: () => void}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const {userDid} = useMessageChat()
  const dids = (message.reactions ?? [])
    .filter(({value}) => value === emoji)
    .map(({sender}) => sender.did)
  const nameOf = (did: string) => {
    if (did === userDid) return t`You`
    return nameOrHandle(convoMembers.find(one => one.did === did)) ?? t`Unknown`
  }
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={emoji}
      onPress={onSelect}
      style={({pressed}) => [
        reading.row,
        a.align_center,
        a.gap_md,
        a.px_md,
        a.py_sm,
        a.rounded_md,
        dids.includes(userDid) ? {backgroundColor: palette.primary_100} : atoms.bg_contrast_25,
        {opacity: pressed ? 0.7 : 1},
      ]}
    >
      <PlatformText style={[atoms.text, {fontSize: 24}]}>{emoji}</PlatformText>
      <Text
        numberOfLines={1}
        style={[a.flex_1, dids.length ? atoms.text_contrast_medium : atoms.text_contrast_low]}
      >
        {dids.length ? reading.listed(dids.map(nameOf)) : t`Nobody has used it yet`}
      </Text>
      {dids.length > 0 && <Text style={[a.font_bold, a.tabular]}>{dids.length}</Text>}
    </Pressable>
  )
}
