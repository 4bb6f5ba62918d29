import type {FeedItem} from './types'

/** The item that marks where the timeline ran dry and the discover feed goes on. */
export const FALLBACK_MARKER_POST: FeedItem = {
  post: {
    uri: 'fallback-marker-post',
    cid: 'fake',
    record: {},
    author: {did: 'did:fake', handle: 'fake.invalid'},
    indexedAt: new Date().toISOString(),
  },
}
