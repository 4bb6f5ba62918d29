import {useFeedFeedbackContext} from '@/state/feeds/feed-feedback/feed-feedback'

/** A post, and how the feed's generator served it. */
export interface ServedAs {
  uri: string
  feedContext?: string
  reqId?: string
}

type Deed =
  | 'clickthroughAuthor'
  | 'clickthroughEmbed'
  | 'clickthroughItem'
  | 'clickthroughReposter'
  | 'interactionLike'
  | 'interactionQuote'
  | 'interactionReply'
  | 'interactionRepost'
  | 'interactionShare'

/** Tells the feed's generator what was done with one of its posts. */
export function useReport({uri, feedContext, reqId}: ServedAs) {
  const {sendInteraction} = useFeedFeedbackContext()
  return (deed: Deed) =>
    sendInteraction({item: uri, event: `app.zudi.feed.defs#${deed}`, feedContext, reqId})
}
