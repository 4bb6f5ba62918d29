import {LayoutAnimationConfig} from 'react-native-reanimated'
import type {MessageView} from '@/atproto/lexicon/chat'
import EnhancedReactions from '../reactions/EnhancedReactions'
import {type Member, useMessageChat} from './context'

interface Props {
  message: MessageView
  convoMembers?: readonly Member[]
  isFromSelf: boolean
}

/** What people answered with an emoji, under the bubble. */
export function MirvakEnhancedReactionsDisplay({message, convoMembers, isFromSelf}: Props) {
  const {members, onReact} = useMessageChat()
  return (
    // Only what is added before one's eyes moves, and not what scrolls into view.
    <LayoutAnimationConfig key={message.id} skipEntering>
      {message.reactions?.length ? (
        <EnhancedReactions
          message={message}
          convoMembers={convoMembers ?? members}
          isFromSelf={isFromSelf}
          onReactionPress={emoji => onReact(message, emoji)}
        />
      ) : null}
    </LayoutAnimationConfig>
  )
}
