import {useIsFocused} from '@react-navigation/native'
import {useEffect, useId, useRef} from 'react'
import {afterFrame} from '@/base/after-frame'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {
  clearThreadReply,
  setThreadReply,
  type ThreadReplyActions,
  type ThreadReplyPost,
} from '@/state/posts/handoffs/thread-reply'
import type {ThreadPostItem} from '@/state/posts/queries/thread/types'
import {useSession} from '@/state/session'
import type {InlineState} from './InlineReplyComposer'
import {ThreadBarPost} from './ThreadBarPost'

interface Props {
  anchor: ThreadPostItem
  composing: boolean
  /** What is being written. */
  inline?: InlineState
  reply: () => void
}

/** Keeps the reply that this thread offers in the store that the spine's bar follows, while it is in front. */
export function PublishedReply({anchor, composing, inline, reply}: Props) {
  const owner = useId()
  const isInFront = useIsFocused()
  const {currentAccount} = useSession()
  const {data: profile} = useProfileQuery({did: currentAccount?.did})
  const face = useRef<{post: ThreadReplyPost; actions: ThreadReplyActions}>(undefined)

  /** All at once: the bar takes as long to draw as the thread. */
  const publish = () => {
    if (!isInFront || !currentAccount || !face.current) return
    const {did, handle} = currentAccount
    const {post, actions} = face.current
    setThreadReply(
      {
        owner,
        author: {did, name: profile?.displayName || handle, avatar: profile?.avatar},
        composing,
        hasMedia: inline?.hasMedia ?? false,
        mediaFull: inline?.mediaFull ?? false,
        canSend: inline?.canSend ?? false,
        sending: inline?.sending ?? false,
        post,
      },
      {...actions, reply, ...(inline && {send: inline.send})},
    )
  }
  useEffect(() => {
    publish()
    // What comes to the front in place of the thread is drawn first.
    if (!isInFront || !currentAccount) return afterFrame(() => clearThreadReply(owner))
  })
  useEffect(() => () => void afterFrame(() => clearThreadReply(owner)), [owner])

  return (
    <ThreadBarPost
      post={anchor.value.post}
      onFace={(post, actions) => {
        face.current = {post, actions}
        publish()
      }}
    />
  )
}
