import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {attempt} from '@/base/attempt'
import {useOnce} from '@/base/useOnce'
import {logger} from '@/logger'
import {useAnalytics} from '@/state/analytics/analytics'
import {invalidateFeedSource, storeFeedLike} from '@/state/feeds/queries/source/queries'
import type {FeedSourceFeedInfo} from '@/state/feeds/queries/source/source'
import {useLikeMutation, useUnlikeMutation} from '@/state/moderation/queries/labelers/like'
import {useHaptics} from '@/state/preferences/useHaptics'
import * as Toast from '@/state/shell/toasts'

/** The reader's like of a feed. What is known of the feed keeps it, so that it is there the next time. */
export function useFeedLike({uri, cid, likeUri}: FeedSourceFeedInfo) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const haptic = useHaptics()
  const {metric} = useAnalytics()
  const {isBusy, once} = useOnce()
  const {mutateAsync: like} = useLikeMutation()
  const {mutateAsync: unlike} = useUnlikeMutation()
  const toggle = () =>
    once(async () => {
      haptic()
      await attempt(
        async () => {
          if (likeUri) await unlike({uri: likeUri})
          storeFeedLike(queryClient, uri, likeUri ? '' : (await like({uri, cid})).uri)
          metric(likeUri ? 'feed:unlike' : 'feed:like', {feedUrl: uri})
        },
        error => {
          logger.error('Failed to toggle like', {message: error})
          // The like may stand all the same, where only the answer was lost.
          void invalidateFeedSource(queryClient, uri)
          Toast.showError(error, t`Your like could not be changed. Please try again.`)
        },
      )
    })
  return {isLiked: Boolean(likeUri), isBusy, toggle}
}
