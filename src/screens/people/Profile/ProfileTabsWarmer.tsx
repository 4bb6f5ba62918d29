import {useEffect, useEffectEvent} from 'react'
import type {FeedDescriptor} from '@/lib/feeds/api/descriptor'
import {usePostFeedAhead} from '@/state/feeds/queries/query'

interface Props {
  did: string
  isMe: boolean
}

export const postsFeedOf = (did: string): FeedDescriptor => `author|${did}|posts_with_replies`
export const mediaFeedOf = (did: string): FeedDescriptor => `author|${did}|posts_and_author_threads`
export const likesFeedOf = (did: string): FeedDescriptor => `likes|${did}`

/** Asks for the first tabs' posts beside the header, before there is room to draw them. */
export function ProfileTabsWarmer({did, isMe}: Props) {
  const ask = useEffectEvent(usePostFeedAhead())
  useEffect(() => {
    let isOpen = true
    // The pictures leave the way to what is seen first.
    void ask(postsFeedOf(did)).then(() => {
      if (isOpen) void ask(mediaFeedOf(did))
    })
    if (isMe) void ask(likesFeedOf(did))
    return () => {
      isOpen = false
    }
  }, [did, isMe])
  return null
}
