/*
 * Reports a page as seen each time it turns active. The effect follows isActive alone and leaves
 * the sending to an effect event, while a ref remembers whether the metric has gone out.
 */
import {useEffect, useEffectEvent, useRef} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {useAnalytics} from '@/state/analytics/analytics'
import {useFeedFeedbackContext} from '@/state/feeds/feed-feedback/feed-feedback'

interface Viewed {
  post: PostView
  feedContext?: string
  reqId?: string
  feedDescriptor?: string
}

/** Tells that a page is watched: its feed each time, the metrics once for as long as the page stands. */
export function useViewTracking(isActive: boolean, viewed: Viewed) {
  const {sendInteraction} = useFeedFeedbackContext()
  const {metric} = useAnalytics()
  const isCounted = useRef(false)
  // Reads viewed as of the latest render without being a dependency, so a new object for the same
  // page sends nothing again.
  const tell = useEffectEvent(() => {
    const {post, feedContext, reqId, feedDescriptor} = viewed
    const event = 'app.zudi.feed.defs#interactionSeen'
    sendInteraction({item: post.uri, event, feedContext, reqId})
    if (isCounted.current) return
    isCounted.current = true
    metric('post:view', {
      uri: post.uri,
      authorDid: post.author.did,
      logContext: 'ImmersiveVideo',
      feedDescriptor,
    })
  })
  useEffect(() => {
    if (isActive) tell()
  }, [isActive])
}
