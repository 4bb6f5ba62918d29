/*
 * Gives a screen the muted and blocked state of one list, and the actions that change it. Each
 * action runs its mutation inside one shared once, then marks the queries that depend on mutes and
 * blocks as stale and shows a toast. The two flags are not kept here: they are read from the
 * viewer passed in, so they change when the caller hands over a newer list.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import type {ListView} from '@/atproto/lexicon/graph'
import {useOnce} from '@/base/useOnce'
import {logger} from '@/logger'
import {RQKEY_ROOT as FEED_ROOT} from '@/state/feeds/queries/keys'
import {invalidateListMembersQuery} from '@/state/lists/queries/list-members/query'
import {useListBlockMutation, useListMuteMutation} from '@/state/lists/queries/mutations'
import {LISTED} from '@/state/people/queries/my-accounts/listed'
import {RQKEY as mutedAccountsKey} from '@/state/people/queries/my-accounts/muted'
import {postThreadQueryKeyRoot} from '@/state/posts/queries/thread/keys'
import {COMMENTS_THREAD_ROOT} from '@/state/queries'
import * as Toast from '@/state/shell/toasts'

/**
 * Query keys match by their beginning, so each root covers every feed or thread stored under it.
 */
const WITH_POSTS = [[FEED_ROOT], [postThreadQueryKeyRoot], [COMMENTS_THREAD_ROOT]]

/** What a moderation list does for the reader, and the ways to change it. */
export function useSubscription({uri, viewer}: ListView) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const {isBusy, once} = useOnce()
  const {mutateAsync: mute} = useListMuteMutation()
  const {mutateAsync: block} = useListBlockMutation()
  const change = (act: () => Promise<unknown>, done: string) =>
    once(async () => {
      try {
        // Awaited first, because a query read anew before the backend has the change would bring
        // the old state back. If it throws, nothing is invalidated.
        await act()
        // Each of them tells that they are muted or blocked now.
        void invalidateListMembersQuery({queryClient, uri})
        // Their posts leave the feeds and threads that lie behind this screen, or come back.
        for (const queryKey of [mutedAccountsKey(), [LISTED], ...WITH_POSTS]) {
          void queryClient.invalidateQueries({queryKey})
        }
        Toast.show(done)
      } catch (error) {
        logger.error('Failed to change the subscription to a list', {message: error})
        Toast.showError(error)
      }
    })
  return {
    isBusy,
    isMuted: Boolean(viewer?.muted),
    isBlocked: Boolean(viewer?.blocked),
    mute: () => change(() => mute({uri, mute: true}), t`Everybody on this list is muted`),
    unmute: () => change(() => mute({uri, mute: false}), t`The list is no longer muted`),
    block: () => change(() => block({uri, block: true}), t`Everybody on this list is blocked`),
    unblock: () => change(() => block({uri, block: false}), t`The list is no longer blocked`),
  }
}
