import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

export type ProfileTab = 'posts' | 'media' | 'reposts' | 'likes' | 'shop' | 'lists'

export const TAB_TITLES: Record<ProfileTab, MessageDescriptor> = {
  posts: msg`Posts`,
  media: msg`Media`,
  reposts: msg`Reposts`,
  likes: msg`Likes`,
  shop: msg`Shop`,
  lists: msg`Lists`,
}

interface Account {
  isMe: boolean
  /** By either of the two. */
  isBlocked: boolean
  /** Unknown until the store has been asked for. */
  hasStore: boolean | undefined
  hasLists: boolean
}

/** What a profile has to show. A tab that is known later never moves those that stand already. */
export function tabsOf({isMe, isBlocked, hasStore, hasLists}: Account): ProfileTab[] {
  if (isBlocked) return ['posts', 'media', 'reposts']
  return [
    'posts',
    'media',
    'reposts',
    ...(isMe ? (['likes'] as const) : []),
    ...(hasStore ? (['shop'] as const) : []),
    ...(hasLists && hasStore !== undefined ? (['lists'] as const) : []),
  ]
}
