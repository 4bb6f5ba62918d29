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
  if (!message.reactions?.length) return null
  return (
    <EnhancedReactions
      message={message}
      convoMembers={convoMembers ?? members}
      isFromSelf={isFromSelf}
      onReactionPress={emoji => onReact(message, emoji)}
    />
  )
}
