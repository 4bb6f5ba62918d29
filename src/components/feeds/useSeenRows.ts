import {useState} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import type {FeedDescriptor} from '@/lib/feeds/api/descriptor'
import {useAnalytics} from '@/state/analytics/analytics'
import {useFeedFeedbackContext} from '@/state/feeds/feed-feedback/feed-feedback'
import {useLiveNowConfig} from '@/state/people/queries/graph/service-config'
import {isStatusStillActive, isStatusValidForViewers} from '@/state/people/status'
import type {FeedRow} from './rows'

/** Counts what is seen of a feed, each post and each live author once for as long as the list is there. */
export function useSeenRows(
  feed: FeedDescriptor,
  rows: readonly FeedRow[],
  isInFront: () => boolean,
) {
  const {metric} = useAnalytics()
  const feedback = useFeedFeedbackContext()
  const liveNow = useLiveNowConfig()
  const [viewed] = useState(() => new Set<string>())
  const [liveAuthors] = useState(() => new Set<string>())

  const view = ({uri, author}: PostView, position: number) => {
    if (viewed.has(uri)) return
    viewed.add(uri)
    metric('post:view', {
      uri,
      authorDid: author.did,
      logContext: 'FeedItem',
      feedDescriptor: feedback.feedDescriptor ?? feed,
      position,
    })
  }
  const viewLive = ({author: {did, status}}: PostView) => {
    if (!status || liveAuthors.has(did)) return
    if (!isStatusValidForViewers(status, liveNow) || !isStatusStillActive(status.expiresAt)) return
    liveAuthors.add(did)
    metric('live:view:post', {subject: did, feed})
  }

  return (row: FeedRow) => {
    // The generator would not serve again what came while another page stood in front.
    if (isInFront()) feedback.onItemSeen(row)
    if (row.type === 'videoMasonryGrid') {
      for (const {post} of row.items) view(post, rows.indexOf(row))
    }
    if (row.type !== 'sliceItem') return
    const {post} = row.slice.items[row.indexInSlice]
    if (row.indexInSlice === 0) view(post, rows.indexOf(row))
    viewLive(post)
  }
}
