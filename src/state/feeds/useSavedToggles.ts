import {useLingui} from '@lingui/react/macro'
import type {SavedFeed} from '@/atproto/lexicon/actor'
import {useOnce} from '@/base/useOnce'
import {logger} from '@/logger'
import {useAnalytics} from '@/state/analytics/analytics'
import {type FeedSourceInfo, getFeedTypeFromUri} from '@/state/feeds/queries/source/source'
import {useHaptics} from '@/state/preferences/useHaptics'
import {
  useAddSavedFeedsMutation,
  useRemoveFeedMutation,
  useUpdateSavedFeedsMutation,
} from '@/state/queries/preferences/mutations'
import * as Toast from '@/state/shell/toasts'

/** Saving and pinning one feed or list. While one change is on its way, no other begins. */
export function useSavedToggles(
  {uri, displayName}: Pick<FeedSourceInfo, 'uri' | 'displayName'>,
  saved: SavedFeed | undefined,
) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {metric} = useAnalytics()
  const {isBusy, once} = useOnce()
  const {mutateAsync: add} = useAddSavedFeedsMutation()
  const {mutateAsync: remove} = useRemoveFeedMutation()
  const {mutateAsync: update} = useUpdateSavedFeedsMutation()

  const toggle = (failure: string, change: () => Promise<unknown>, done: string, event: string) =>
    once(async () => {
      haptic()
      try {
        await change()
        Toast.show(done)
        metric(event, {feedUrl: uri})
      } catch (error) {
        logger.error(failure, {message: error})
        Toast.showError(
          error,
          t`Your feeds could not be changed. Check your connection and try again.`,
        )
      }
    })
  const record = {type: getFeedTypeFromUri(uri), value: uri}
  const isPinned = Boolean(saved?.pinned)
  return {
    isBusy,
    toggleSaved: () =>
      toggle(
        'Failed to update feeds',
        () => (saved ? remove(saved) : add([{...record, pinned: false}])),
        saved ? t`Removed from your feeds` : t`Saved to your feeds`,
        saved ? 'feed:unsave' : 'feed:save',
      ),
    togglePinned: () =>
      toggle(
        'Failed to toggle pinned feed',
        () => (saved ? update([{...saved, pinned: !isPinned}]) : add([{...record, pinned: true}])),
        isPinned ? t`${displayName} is no longer on Home` : t`${displayName} is now on Home`,
        isPinned ? 'feed:unpin' : 'feed:pin',
      ),
  }
}
