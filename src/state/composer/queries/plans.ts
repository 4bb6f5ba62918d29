/*
 * Lists planned posts by status or by a span of time, and creates, changes and deletes them. The
 * mutations share TOUCHED, the keys of what shows a plan. The sure creation for the form joins
 * three things: the keyed `create`, a lookup in the calendar and the update mutation. A change
 * that comes too late gets its own message through `orOut`.
 */
import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {MINUTE} from '@/base/time'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {createKeyed} from '@/lib/api/mirvak/request'
import {
  createScheduledPost,
  deleteScheduledPost,
  getContentCalendar,
  getScheduledPosts,
  type PlanInput,
  updateScheduledPost,
} from '@/lib/composer/api/plans'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {CREATOR_QUERY_KEYS, PAGE} from '@/state/queries/creator/keys'
import {withMore} from '@/state/queries/with-more'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {rowsOf, useCommercePages} from '@/state/trade/queries/pages'
import {stands, useSureCreation} from '@/state/trade/queries/sure'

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
  // A page whose reply has no `posts` counts as an empty one.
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

/**
 * One keyed creation for the whole module: the plain mutation sends with it, and the sure one
 * builds its lookup on it.
 */
const create = createKeyed(createScheduledPost, keepIntent('planned post'))

export const useCreateScheduledPostMutation = () =>
  useCommerceMutation((plan: PlanInput) => create(plan), TOUCHED, {waits: true})

/** For the form that plans one. */
export function useSureCreateScheduledPostMutation() {
  const {mutateAsync: change} = useUpdateScheduledPostMutation()
  return useSureCreation(
    'new planned post',
    useCreateScheduledPostMutation(),
    create.looks(async ({text, scheduled_at = ''}: PlanInput) => {
      const at = Date.parse(scheduled_at)
      // For a plan at 10:00Z the calendar is asked from 10:00 to 10:01. Without a time
      // `Date.parse` gives NaN, and `toISOString` throws before anything is asked.
      const minute = {start: scheduled_at, end: new Date(at + MINUTE).toISOString()}
      // Only a plan with exactly the same text matches; without one this gives undefined.
      return (await getContentCalendar(minute)).posts?.find(one => one.text === text)
    }),
    async ({id}, plan) => {
      await orOut(change({id, ...plan}))
    },
    TOUCHED,
  )
}

const OUT = msg`This post is out or deleted already. What you save now is a new one.`

/** For a change that comes too late. */
export const orOut = <Reply>(change: Promise<Reply>) =>
  change.catch((error): never => {
    // Just these two statuses of an API error become the message; any other error is thrown on as
    // it came.
    const isSettled = error instanceof MirvakApiError && [404, 409].includes(error.status)
    // Put into words here and not beside OUT, so that it follows the language in use when the
    // change fails.
    throw isSettled ? stands(i18n._(OUT)) : error
  })

export const useUpdateScheduledPostMutation = ({waits = true} = {}) =>
  useCommerceMutation(updateScheduledPost, TOUCHED, {waits})

export const useDeleteScheduledPostMutation = () =>
  useCommerceMutation((id: string) => deleteScheduledPost(id), TOUCHED, {waits: true})
