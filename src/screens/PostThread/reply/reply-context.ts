import {createContext, useContext} from 'react'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {readableText} from '@/state/composer/sound-notice'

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

export function replyTargetOf(post: PostView, moderation?: ModerationDecision): ReplyTarget {
  const {uri, cid, author, embed} = post
  const record = post.record as Post
  const {langs, reply} = record
  return {
    uri,
    cid,
    text: readableText(record).text,
    langs,
    root: reply?.root,
    author,
    embed,
    moderation,
  }
}
