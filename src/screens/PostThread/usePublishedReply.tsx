/*
 * Offers the signed-in reader's reply to a shared store and takes it back when the thread
 * unmounts. The post's part comes in a second round: the drawn ThreadBarPost reports it through
 * onFace, that sets state, and the next render publishes it. Without the returned element being
 * drawn, the post stays missing.
 */
import {type ReactNode, useEffect, useId, useState} from 'react'
import {
  clearThreadReply,
  setThreadReply,
  type ThreadReplyActions,
  type ThreadReplyPost,
} from '@/state/handoffs/thread-reply'
import {useProfileQuery} from '@/state/queries/profile/query'
import type {ThreadPostItem} from '@/state/queries/usePostThread/types'
import {useSession} from '@/state/session'
import {ThreadBarPost} from './ThreadBarPost'

interface Options {
  /** Nothing is published without it. */
  anchor: ThreadPostItem | undefined
  composing: boolean
  reply: () => void
}

/** Keeps the reply that this thread offers in the store that the spine's bar follows. Draw what it gives. */
export function usePublishedReply({anchor, composing, reply}: Options): ReactNode {
  const owner = useId()
  const {currentAccount} = useSession()
  const {data: profile} = useProfileQuery({did: currentAccount?.did})
  const [face, setFace] = useState<{post: ThreadReplyPost; actions: ThreadReplyActions}>()

  // Without a dependency list this runs after every render, which keeps reply and the name
  // current. Our reply comes after the spread actions, so it wins over one of theirs.
  useEffect(() => {
    if (!anchor || !currentAccount) return
    const {did, handle} = currentAccount
    setThreadReply(
      {
        owner,
        author: {did, name: profile?.displayName || handle, avatar: profile?.avatar},
        composing,
        hasMedia: false,
        mediaFull: false,
        canSend: false,
        sending: false,
        post: face?.post,
      },
      {...face?.actions, reply},
    )
  })
  // Kept apart from publishing, so that a new render doesn't clear the entry in between.
  useEffect(() => () => clearThreadReply(owner), [owner])

  return (
    anchor && (
      <ThreadBarPost
        post={anchor.value.post}
        onFace={(post, actions) => setFace({post, actions})}
      />
    )
  )
}
