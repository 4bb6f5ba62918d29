import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {ChatHead} from './ChatHead'
import {ChatHeadLoading} from './HeadFrame'

export interface HeadProps {
  /** The other member's. */
  profile?: AnyProfileView
  moderation?: ModerationDecision
  convoId: string
  /** The own chat serves it. */
  isMirvak: boolean
}

/** The head of a conversation between two, as soon as it is known who the other is. */
export function ChatHeadSlot({profile, moderation, ...rest}: HeadProps) {
  if (!profile || !moderation) return <ChatHeadLoading />
  return <ChatHead profile={profile} moderation={moderation} {...rest} />
}
