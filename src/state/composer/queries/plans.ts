import {createKeyed} from '@/lib/api/mirvak/request'
import {
  createScheduledPost,
  deleteScheduledPost,
  getContentCalendar,
  getScheduledPosts,
  updateScheduledPost,
} from '@/lib/composer/api/plans'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {CREATOR_QUERY_KEYS, PAGE} from '@/state/queries/creator/keys'
import {withMore} from '@/state/queries/with-more'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {rowsOf, useCommercePages} from '@/state/trade/queries/pages'

const {scheduledPosts, contentCalendar} = CREATOR_QUERY_KEYS

const useScheduledPostsQuery = (status: string | undefined) =>
  useCommercePages(
    [scheduledPosts, status],
    cursor => getScheduledPosts({status, cursor, limit: PAGE}),
    {isOwn: true},
  )

/** The planned posts of one status, or all of them. */
export function useScheduledPostsFlat(status?: string) {
  const query = useScheduledPostsQuery(status)
  return withMore(query, {posts: rowsOf(query.data, ({posts = []}) => posts)})
}

/** What is planned between two instants. */
export const useContentCalendarQuery = (start: string, end: string) =>
  useCommerceQuery([contentCalendar, start, end], () => getContentCalendar({start, end}), {
    isOwn: true,
    staleTime: STALE.MINUTES.ONE,
  })

/** Every list and every month shows what is planned, and so does the studio's own list. */
const TOUCHED = [scheduledPosts, contentCalendar, ['focused', 'scheduled-content']]

export const useCreateScheduledPostMutation = () =>
  useCommerceMutation(createKeyed(createScheduledPost, keepIntent('planned post')), TOUCHED, {
    waits: true,
  })

export const useUpdateScheduledPostMutation = ({waits = true} = {}) =>
  useCommerceMutation(updateScheduledPost, TOUCHED, {waits})

export const useDeleteScheduledPostMutation = () =>
  useCommerceMutation((id: string) => deleteScheduledPost(id), TOUCHED, {waits: true})
