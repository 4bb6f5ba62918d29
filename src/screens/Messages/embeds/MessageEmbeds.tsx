/*
 * Shows what a message carries as a bubble of one line, with an icon where there is one and a few
 * words. The type and data are picked from the message, `summaryOf` turns them into icon and
 * words, and `BubbleShell` supplies the corners that the inner view has to apply.
 */
import {useLingui} from '@lingui/react'
import {StyleSheet, View} from 'react-native'
import type {MessageView} from '@/atproto/lexicon/chat'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {getMirvakExtensions} from '@/lib/messages/view'
import {BubbleShell} from '../message/BubbleShell'
import {useChatBubbleColors} from '../message/look'
import {summaryOf} from '../message/summary'

export interface MessageEmbedsProps {
  message: MessageView
  isFromSelf: boolean
  onPhysicalRight: boolean
  /** Nothing of the run stands below it. */
  needsTail: boolean
  /**
   * Fades the bubble to an opacity of 0.7.
   */
  isPending: boolean
}

/** What a message carries besides its words. */
export function MessageEmbeds({
  message,
  onPhysicalRight,
  needsTail,
  isPending,
}: MessageEmbedsProps) {
  const {_} = useLingui()
  const {atoms} = useTheme()
  const colors = useChatBubbleColors()
  const reading = useReading()
  const own = getMirvakExtensions(message)?.originalEmbed
  // The extension's original embed goes first. Without one, the summary gets just the `$type` of
  // the message's embed and no data.
  const embed = {embedType: own?.type ?? message.embed?.$type, embedData: own?.data}
  // Renamed with a capital because JSX would take a lowercase `icon` for a built-in element.
  const {icon: Icon, words} = summaryOf({_}, embed)
  return (
    <BubbleShell onPhysicalRight={onPhysicalRight} needsTail={needsTail}>
      {corners => (
        <View
          style={[
            reading.row,
            a.align_center,
            a.gap_sm,
            a.p_md,
            corners,
            {
              backgroundColor: colors.otherBubbleBg,
              borderColor: colors.bubbleLine,
              borderWidth: StyleSheet.hairlineWidth,
              opacity: isPending ? 0.7 : 1,
            },
          ]}
        >
          {Icon && <Icon size="md" fill={atoms.text_contrast_medium.color} />}
          <Text numberOfLines={1} style={a.flex_shrink}>
            {words}
          </Text>
        </View>
      )}
    </BubbleShell>
  )
}
