import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import type {MessageView} from '@/atproto/lexicon/chat'
import {RichText as RichTextValue} from '@/atproto/rich-text/rich-text'
import {useReading} from '@/components/kit/reading'
import {RichText} from '@/components/RichText/RichText'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {getMirvakExtensions, hasMirvakExtensions} from '@/lib/messages/view'
import {BubbleShell} from './BubbleShell'
import {useChatBubbleColors} from './look'
import {ReplyQuote} from './ReplyQuote'

const values = new WeakMap<object, RichTextValue>()

/** The own chat carries no facets: its links are found again. */
function richTextOf(message: MessageView): RichTextValue {
  const known = values.get(message)
  if (known) return known
  const {text, facets} = message
  const value = new RichTextValue({text, facets})
  if (hasMirvakExtensions(message)) value.detectFacetsWithoutResolution()
  values.set(message, value)
  return value
}

interface Props {
  message: MessageView
  isFromSelf: boolean
  onPhysicalRight: boolean
  joinsAbove?: boolean
  needsTail: boolean
  onScrollToMessage: (id: string) => void
}

/** The words of a message, with what they answer above them. */
export function TextBubble({message, isFromSelf, onScrollToMessage, ...place}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const colors = useChatBubbleColors()
  const reading = useReading()
  const {replyTo, isEdited} = getMirvakExtensions(message) ?? {}
  return (
    <BubbleShell {...place}>
      {corners => (
        <View
          style={[
            styles.bubble,
            corners,
            {
              backgroundColor: isFromSelf ? colors.ownBubbleBg : colors.otherBubbleBg,
              borderColor: colors.bubbleLine,
            },
          ]}
        >
          {replyTo && (
            <ReplyQuote
              replyTo={replyTo}
              isFromSelf={isFromSelf}
              onPress={() => onScrollToMessage(replyTo.id)}
            />
          )}
          {isEdited ? (
            <View style={[reading.row, a.flex_wrap, a.align_end, styles.words]}>
              <RichText value={richTextOf(message)} style={a.flex_shrink} />
              <Text style={[a.text_2xs, atoms.text_contrast_low, styles.edited]}>{t`Edited`}</Text>
            </View>
          ) : (
            <RichText value={richTextOf(message)} />
          )}
        </View>
      )}
    </BubbleShell>
  )
}

const styles = StyleSheet.create({
  bubble: {
    borderWidth: StyleSheet.hairlineWidth,
    paddingHorizontal: 12,
    paddingVertical: 8,
  },
  words: {columnGap: 6},
  edited: {marginBottom: 2},
})
