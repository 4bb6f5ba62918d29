import {useState} from 'react'
import {Text as PlatformText, Pressable} from 'react-native'
import Animated, {FadeIn, LinearTransition, ZoomIn} from 'react-native-reanimated'
import type {MessageView} from '@/atproto/lexicon/chat'
import {useDialogControl} from '@/components/Dialog'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {groupReactionsByEmoji, type ReactionGroup} from '@/lib/messages/reaction-groups'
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
import {ReactionUserListDialog, ReactionUserListModal} from './people'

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
  const {userDid} = useMessageChat()
  const control = useDialogControl({loadsLater: true})
  const [pressed, setPressed] = useState<ReactionGroup>()
  const [held, setHeld] = useState<ReactionGroup>()
  const groups = groupReactionsByEmoji(message.reactions, convoMembers)
  if (!groups.length) return null
  const press = (group: ReactionGroup) => {
    if (group.count === 1) return onReactionPress(group.emoji)
    setPressed(group)
    control.open()
  }
  return (
    <Animated.View
      entering={FadeIn.duration(200)}
      style={[
        reading.row,
        a.flex_wrap,
        {gap: 4, marginTop: -(REACTION_OVERLAP + BUBBLE_STACK_GAP)},
        isFromSelf
          ? [reading.selfEnd, reading.marginEnd(REACTION_INSET)]
          : [reading.selfStart, reading.marginStart(REACTION_INSET)],
      ]}
    >
      {groups.map(group => (
        <ReactionBubble
          key={group.emoji}
          reaction={group}
          isMine={hasAlreadyReacted(message, userDid, group.emoji)}
          onPress={() => press(group)}
          onLongPress={() => setHeld(group)}
        />
      ))}
      {pressed && <ReactionUserListDialog reaction={pressed} control={control} />}
      {held && (
        <ReactionUserListModal
          visible
          reaction={held}
          convoMembers={convoMembers}
          onClose={() => setHeld(undefined)}
        />
      )}
    </Animated.View>
  )
}

const APPEARS = ZoomIn.springify().duration(200).delay(100)
const MOVES = LinearTransition.delay(100)

interface PillProps {
  reaction: ReactionGroup
  isMine: boolean
  onPress: () => void
  onLongPress: () => void
}

export function ReactionBubble({reaction, isMine, onPress, onLongPress}: PillProps) {
  const {atoms, palette} = useTheme()
  const {isDark, bubbleLine} = useChatBubbleColors()
  const reading = useReading()
  const {emoji, count} = reaction
  return (
    <Animated.View entering={APPEARS} layout={MOVES}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${emoji} ${count}`}
        aria-selected={isMine}
        hitSlop={{top: 4, bottom: 10}}
        onPress={onPress}
        onLongPress={onLongPress}
        style={({pressed}) => [
          reading.row,
          a.align_center,
          a.justify_center,
          {
            gap: 3,
            paddingHorizontal: 8,
            minWidth: REACTION_PILL_MIN_WIDTH,
            height: REACTION_PILL_HEIGHT,
            borderRadius: REACTION_PILL_RADIUS,
            borderWidth: 1,
            borderColor: bubbleLine,
            backgroundColor: isDark ? palette.contrast_100 : REACTION_PILL_BG,
            opacity: pressed ? 0.7 : 1,
          },
        ]}
      >
        <PlatformText
          style={[
            atoms.text,
            {fontSize: REACTION_EMOJI_SIZE - 2, lineHeight: REACTION_EMOJI_SIZE + 2},
          ]}
        >
          {emoji}
        </PlatformText>
        {count > 1 && (
          <Text
            style={[
              a.text_xs,
              a.font_semi_bold,
              a.tabular,
              isMine ? {color: palette.primary_600} : atoms.text_contrast_medium,
            ]}
          >
            {count}
          </Text>
        )}
      </Pressable>
    </Animated.View>
  )
}
