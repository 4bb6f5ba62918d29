import {createContext, useContext} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {answeredOf} from '@/state/composer/answered'

/** The post that a reply answers, as far as a composer shows and needs it. */
export interface ReplyTarget {
  uri: string
  cid: string
  text: string
  langs?: string[]
  /** The first post of the thread, when the answered one is a reply itself. */
  root?: {uri: string; cid: string}
  author: PostView['author']
  embed?: PostView['embed']
  moderation?: ModerationDecision
}

const Reply = createContext<(target: ReplyTarget) => void>(() => {})
Reply.displayName = 'ThreadReply'

/** Opens the thread's composer on a post. */
export const ReplyProvider = Reply.Provider
export const useReplyTo = () => useContext(Reply)

export const replyTargetOf = (post: PostView, moderation?: ModerationDecision): ReplyTarget => ({
  ...answeredOf(post),
  moderation,
})
