import {type NotificationItem, withoutUnwanted} from '@/lib/notifications/group'
import {useDeletedPosts} from '@/state/cache/post-shadow'
import {useModerationOpts} from '@/state/moderation/options'
import {useMergeThreadgateHiddenReplies} from '@/state/posts/queries/threadgate/hidden-replies'

const NONE: readonly {items: NotificationItem[]}[] = []

/** The network's news without those of posts that are gone or hidden, and of people whom the user mutes or blocks. */
export function useWantedNews(pages = NONE): NotificationItem[] {
  const moderationOpts = useModerationOpts()
  const withHidden = useMergeThreadgateHiddenReplies()
  const deleted = useDeletedPosts()
  if (!moderationOpts) return []
  const hiddenReplies = withHidden(undefined)
  return pages
    .flatMap(({items}) => items)
    .filter(
      ({type, notification, subjectUri}) =>
        type !== 'unknown' &&
        !hiddenReplies.has(notification.uri) &&
        !deleted.has(subjectUri ?? ''),
    )
    .flatMap(item => withoutUnwanted(item, moderationOpts) ?? [])
}
