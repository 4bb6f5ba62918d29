/*
 * Shows which message is being answered: an accent bar, a small picture if there is one, the
 * sender's name and one line of summary. The message is first reduced by summaryOf to an icon,
 * words and a picture, and the layout then depends on those three alone. The cross of the strip
 * drops the reply through onClearReply.
 */
import {useLingui as useI18n} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {View} from 'react-native'
import type {MessageView} from '@/atproto/lexicon/chat'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {ACCENT, atoms as a, useTheme} from '@/components/theme'
import {resolveReplyMediaUrl} from '@/lib/messages/reply-media'
import {getMirvakExtensions} from '@/lib/messages/view'
import {useNameOf} from '../message/ReplyQuote'
import {summaryOf} from '../message/summary'
import {Strip} from './Strip'

/**
 * Shared by the bar and the picture, so that both stay equally high.
 */
const THUMB = 36

/** The message that the next one answers. */
export function ReplyPreviewBanner({
  message,
  onClearReply,
}: {
  message: MessageView
  onClearReply: () => void
}) {
  const {t} = useLingui()
  const {_} = useI18n()
  const {atoms} = useTheme()
  const reading = useReading()
  const nameOf = useNameOf()
  // An embed kept in the extensions goes before the message's own embed. Without it the summary
  // still learns the kind from $type, but gets no data with it.
  const own = getMirvakExtensions(message)?.originalEmbed
  const {
    icon: Icon,
    words,
    picture,
  } = summaryOf(
    {_},
    {
      text: message.text,
      embedType: own?.type ?? message.embed?.$type,
      embedData: own?.data,
    },
  )
  return (
    <Strip closeLabel={t`Don’t reply to this message`} onClose={onClearReply}>
      <View style={{width: 3, height: THUMB, borderRadius: 2, backgroundColor: ACCENT}} />
      {picture && (
        <Image
          accessibilityIgnoresInvertColors
          source={{uri: resolveReplyMediaUrl(picture)}}
          style={[a.rounded_xs, atoms.bg_contrast_50, {width: THUMB, height: THUMB}]}
        />
      )}
      <View style={a.flex_1}>
        <Text numberOfLines={1} style={[a.text_xs, a.font_semi_bold]}>
          {nameOf(message.sender.did)}
        </Text>
        <View style={[reading.row, a.align_center, a.gap_xs]}>
          {Icon && !picture && <Icon size={14} fill={atoms.text_contrast_medium.color} />}
          <Text
            emoji
            numberOfLines={1}
            style={[a.flex_shrink, a.text_sm, atoms.text_contrast_medium]}
          >
            {words}
          </Text>
        </View>
      </View>
    </Strip>
  )
}
