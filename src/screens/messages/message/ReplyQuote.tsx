import {useLingui as useI18n} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {blockedWords, memberName} from '@/lib/messages/preview'
import type {RepliedMessage} from '@/lib/messages/view'
import {useMessageChat} from './context'
import {HELD} from './held'
import {NESTED_RADIUS, REPLY_MAX_WIDTH, useChatBubbleColors} from './look'
import {summaryOf} from './summary'

/** What a member is called, as the reader sees it. */
export function useNameOf() {
  const {t} = useLingui()
  const {_} = useI18n()
  const {members, userDid} = useMessageChat()
  return (did: string) =>
    did === userDid
      ? t`You`
      : memberName(
          {_},
          members.find(one => one.did === did),
        )
}

interface Props {
  replyTo: RepliedMessage
  isFromSelf: boolean
  onPress: () => void
}

/** The message that is answered, inside the answer. A press leads to it. */
export function ReplyQuote({replyTo, isFromSelf, onPress}: Props) {
  const {t} = useLingui()
  const {_} = useI18n()
  const {atoms, palette} = useTheme()
  const colors = useChatBubbleColors()
  const reading = useReading()
  const nameOf = useNameOf()
  const {isUnheard} = useMessageChat()
  const {senderDid} = replyTo
  const isBlocked = !!senderDid && !!isUnheard?.(senderDid)
  const {icon: Icon, words} = summaryOf({_}, isBlocked ? {text: blockedWords({_})} : replyTo)
  return (
    <Pressable
      {...HELD}
      accessibilityRole="button"
      accessibilityLabel={t`Go to the original message: ${words}`}
      onPress={onPress}
      style={({pressed}) => [
        a.mb_xs,
        a.max_w_full,
        a.overflow_hidden,
        {
          paddingVertical: 6,
          borderRadius: NESTED_RADIUS,
          maxWidth: REPLY_MAX_WIDTH,
          backgroundColor: isFromSelf ? colors.accentSoft(0.08) : palette.contrast_100,
          opacity: pressed ? 0.7 : 1,
          borderColor: colors.accent,
        },
        reading.paddingStart(10),
        reading.paddingEnd(10),
        reading.borderStart(3),
      ]}
    >
      <Text numberOfLines={1} style={[a.text_xs, a.font_semi_bold, atoms.text_contrast_high]}>
        {senderDid && !isBlocked ? nameOf(senderDid) : t`Message`}
      </Text>
      <View style={[reading.row, a.align_center, a.gap_xs]}>
        {Icon && <Icon size={14} fill={colors.otherReplyText} />}
        <Text
          emoji
          numberOfLines={2}
          style={[a.text_sm, a.leading_snug, a.flex_shrink, {color: colors.otherReplyText}]}
        >
          {words}
        </Text>
      </View>
    </Pressable>
  )
}
