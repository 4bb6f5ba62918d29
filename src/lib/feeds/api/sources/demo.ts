/*
 * Answers with the same few posts held in memory, so a feed can be drawn without an agent or a
 * request. Paging options are ignored and no cursor is given, so the first page is the last.
 */
import type {FeedAPI, FeedAPIResponse} from '../types'

const author = {did: 'did:web:demo.invalid', handle: 'demo.invalid', displayName: 'Mirvak'}
const createdAt = '2024-01-01T09:00:00.000Z'

/**
 * Only the key tells the addresses apart, so it has to differ from post to post.
 */
const demoPost = (rkey: string, text: string) => ({
  post: {
    uri: `at://${author.did}/app.zudi.feed.post/${rkey}`,
    cid: 'demo',
    author,
    record: {$type: 'app.zudi.feed.post', text, createdAt},
    indexedAt: createdAt,
    replyCount: 0,
    repostCount: 0,
    likeCount: 0,
    quoteCount: 0,
  },
})

/** Posts that need no network, for trying how a feed looks. */
export const DEMO_FEED: FeedAPIResponse = {
  feed: [
    demoPost('hello', 'Hello! This is what a post looks like.'),
    demoPost('salam', 'مرحبا! هكذا يبدو منشور بالعربية.'),
    demoPost('bonjour', 'Bonjour ! Et voilà un message en français.'),
  ],
}

export class DemoFeedAPI implements FeedAPI {
  async fetch() {
    return DEMO_FEED
  }

  async peekLatest() {
    return DEMO_FEED.feed[0]
  }
}
