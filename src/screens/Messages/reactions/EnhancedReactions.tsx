import {Text as PlatformText, Pressable, View} from 'react-native'
import type {MessageView} from '@/atproto/lexicon/chat'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {hasAlreadyReacted} from '@/lib/messages/reactions'
import {type Member, useMessageChat} from '../message/context'
import {
  BUBBLE_STACK_GAP,
  REACTION_EMOJI_SIZE,
  REACTION_INSET,
  REACTION_OVERLAP,
  REACTION_PILL_BG,
  REACTION_PILL_HEIGHT,
  REACTION_PILL_MIN_WIDTH,
  REACTION_PILL_RADIUS,
  useChatBubbleColors,
} from '../message/look'
import {groupReactionsByEmoji} from './groups'

interface Props {
  message: MessageView
  convoMembers: readonly Member[]
  isFromSelf: boolean
  onReactionPress: (emoji: string) => void
}

/** The reactions of a message, in pills that ride up over its bubble. */
export default function EnhancedReactions({
  message,
  convoMembers,
  isFromSelf,
  onReactionPress,
}: Props) {
  const reading = useReading()
  const {atoms, palette} = useTheme()
  const {isDark} = useChatBubbleColors()
  const {userDid} = useMessageChat()
  return (
    <View
      style={[
        reading.row,
        a.flex_wrap,
        {gap: 4, marginTop: -(REACTION_OVERLAP - BUBBLE_STACK_GAP)},
        isFromSelf
          ? [reading.selfEnd, reading.marginEnd(REACTION_INSET)]
          : [reading.selfStart, reading.marginStart(REACTION_INSET)],
      ]}
    >
      {groupReactionsByEmoji(message.reactions, convoMembers).map(({emoji, count}) => (
        <Pressable
          key={emoji}
          accessibilityRole="button"
          accessibilityLabel={`${emoji} ${count}`}
          onPress={() => onReactionPress(emoji)}
          style={({pressed}) => [
            reading.row,
            a.align_center,
            a.justify_center,
            a.border,
            atoms.border_contrast_low,
            {
              gap: 3,
              paddingHorizontal: 8,
              minWidth: REACTION_PILL_MIN_WIDTH,
              height: REACTION_PILL_HEIGHT,
              borderRadius: REACTION_PILL_RADIUS,
              backgroundColor: isDark ? palette.contrast_100 : REACTION_PILL_BG,
              opacity: pressed ? 0.7 : 1,
            },
          ]}
        >
          <PlatformText
            style={{fontSize: REACTION_EMOJI_SIZE - 2, lineHeight: REACTION_EMOJI_SIZE + 2}}
          >
            {emoji}
          </PlatformText>
          {count > 1 && (
            <Text
              style={[
                a.text_xs,
                a.font_semi_bold,
                a.tabular,
                hasAlreadyReacted(message, userDid, emoji)
                  ? {color: palette.primary_600}
                  : atoms.text_contrast_medium,
              ]}
            >
              {count}
            </Text>
          )}
        </Pressable>
      ))}
    </View>
  )
}
