import {useEffect} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {DAY} from '@/base/time'

interface Posted {
  /** The first of them, or nobody. */
  who: string
  count: number
}

const NOBODY: Posted = {who: '', count: 0}
const posted = createStore(NOBODY)

registerAccountReset('followed posters', () => posted.set(NOBODY))

/** Who of the people whom the reader follows posted within a day. */
export const useFollowsPosted = () => posted.useValue()

export function followsPosted(items: readonly {post: PostView}[], now = Date.now()): Posted {
  const names = new Map<string, string>()
  for (const {post} of items) {
    const {did, displayName, handle, viewer} = post.author
    if (!viewer?.following || now - Date.parse(post.indexedAt) >= DAY) continue
    if (!names.has(did)) names.set(did, displayName?.trim() || handle)
  }
  const [who = ''] = names.values()
  return {who, count: names.size}
}

/** Keeps that up to date from the posts of a grid. */
export function usePublishFollowsPosted(items: readonly {post: PostView}[]) {
  useEffect(() => {
    const next = followsPosted(items)
    posted.set(now => (now.who === next.who && now.count === next.count ? now : next))
  }, [items])
}
