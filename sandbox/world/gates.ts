import type {Post} from '@/atproto/lexicon/feed'
import type {Network} from './network'
import type {Repos} from './repos'

/** Whether the gate of a thread's first post lets an account reply. */
export function mayReply(network: Network, root: string, did: string): boolean {
  const allow = network.threadgates.get(root)?.value.allow
  const first = network.posts.get(root)
  if (!allow || !first || first.did === did) return true
  return allow.some(rule => {
    switch (rule.$type) {
      case 'app.zudi.feed.threadgate#followingRule':
        return network.follows.get(first.did, did)
      case 'app.zudi.feed.threadgate#followerRule':
        return network.follows.get(did, first.did)
      case 'app.zudi.feed.threadgate#listRule':
        return network.members.get(rule.list, did)
      case 'app.zudi.feed.threadgate#mentionRule':
        return mentions(first.value, did)
      default:
        return false
    }
  })
}

/** Whether an account may quote a post. */
export function mayQuote(network: Network, uri: string, did: string): boolean {
  const rules = network.postgates.get(uri)?.value.embeddingRules
  return (
    uri.startsWith(`at://${did}/`) ||
    !rules?.some(rule => rule.$type === 'app.zudi.feed.postgate#disableRule')
  )
}

export function mentions(post: Post | undefined, did: string) {
  return Boolean(
    post?.facets?.some(({features}) =>
      features.some(one => one.$type === 'app.zudi.richtext.facet#mention' && one.did === did),
    ),
  )
}

/** Whom an account lets write to it in chats; without a record, everybody. */
export function allowedBy(repos: Repos, did: string): string {
  const record = repos.get(`at://${did}/chat.zudi.actor.declaration/self`)
  return String(record?.value.allowIncoming ?? 'all')
}
