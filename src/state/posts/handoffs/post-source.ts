import {useEffect, useId, useState} from 'react'
import {AtUri} from '@/atproto/ids/at-uri'
import {registerAccountReset} from '@/base/account-scope'
import {IS_DEV} from '@/env'
import {Logger} from '@/logger'
import type {FeedbackSource} from '@/state/feeds/feed-feedback/feed-feedback'

const logger = Logger.create(Logger.Context.PostSource)

/** The feed item from which a thread was opened, for what the thread reports back to that feed. */
export interface PostSource {
  post: {feedContext?: string; reqId?: string}
  /** The feed itself, as far as its list knew it. */
  feedSourceInfo?: FeedbackSource
}

/** Sources that no thread has taken yet, by the key of their post. */
const pending = new Map<string, PostSource>()
/** Sources that an open thread holds, by that thread. */
const consumed = new Map<string, PostSource>()

/** Threads are opened by the author's handle, so their sources are kept under it too. */
export function buildPostSourceKey(postUri: string, handle: string): string {
  const {collection, rkey} = new AtUri(postUri)
  return `at://${handle}/${collection}/${rkey}`
}

export function setUnstablePostSource(key: string, source: PostSource) {
  check(
    key,
    `setUnstablePostSource key should be a URI containing a handle, received ${key} —\u00a0use buildPostSourceKey`,
  )
  logger.debug('set', {key, source})
  pending.set(key, source)
}

/** The source that was left for this key when the view mounted. It stays the view's own. */
export function useUnstablePostSource(key: string): PostSource | undefined {
  const id = useId()
  const [source] = useState(() => consume(id, key))
  useEffect(
    () => () => {
      consumed.delete(id)
      logger.debug('cleanup', {id})
    },
    [id],
  )
  return source
}

function consume(id: string, key: string): PostSource | undefined {
  check(
    key,
    `consumeUnstablePostSource key should be a URI containing a handle, received ${key} —\u00a0be sure to use buildPostSourceKey when setting the source`,
  )
  const source = consumed.get(id) ?? pending.get(key)
  if (!source) return
  logger.debug('consume', {id, key, source})
  pending.delete(key)
  consumed.set(id, source)
  return source
}

function check(key: string, complaint: string) {
  if (IS_DEV && !/^at:\/\/(?!did:)[^/]+\//.test(key)) logger.debug(complaint)
}

registerAccountReset('post sources', () => {
  pending.clear()
  consumed.clear()
})
