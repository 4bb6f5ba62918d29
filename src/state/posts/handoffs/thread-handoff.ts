import type {PostView} from '@/atproto/lexicon/feed'
import {registerAccountReset} from '@/base/account-scope'

const MOST = 8

/**
 * Posts whose threads are about to open, oldest first: the thread shows at once what the row that was
 * tapped already knew.
 */
const handed = new Map<string, PostView>()

export function setThreadHandoff(post: PostView) {
  if (!post.uri) return
  handed.delete(post.uri)
  handed.set(post.uri, post)
  for (const oldest of handed.keys()) {
    if (handed.size <= MOST) break
    handed.delete(oldest)
  }
}

/** The address may name the author by the handle, as links do. */
export function getThreadHandoff(uri: string): PostView | undefined {
  const exact = handed.get(uri)
  if (exact) return exact
  const [, authority = 'did:', record] = /^at:\/\/([^/]+)(\/[^/]+\/[^/]+)$/.exec(uri) ?? []
  if (authority.startsWith('did:')) return
  for (const post of handed.values()) {
    if (post.author.handle === authority && post.uri.endsWith(record)) return post
  }
}

registerAccountReset('thread handoff', () => handed.clear())
