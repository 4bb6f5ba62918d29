/*
 * Changes the gate of a thread from the app: who may reply, and which replies are hidden. Both
 * mutations write through the repository, but they differ in what is shown meanwhile. New reply
 * rules appear on the thread only when the network returns them, so a poll runs on after the
 * mutation has ended. A hidden reply is entered in the local store first and taken back if the
 * write fails. Both check that the same account is still signed in before they touch shared state
 * after a wait.
 */
import {useMutation, useQueryClient} from '@tanstack/react-query'
import type {ThreadgateView} from '@/atproto/lexicon/feed'
import {retry} from '@/lib/async/retry'
import {
  createThreadgateRecord,
  mergeThreadgateRecords,
  type ThreadgateAllowUISetting,
  threadgateViewToAllowUISetting,
} from '@/lib/posts/who-may-reply'
import {whileSignedIn} from '@/state/cache/toggle'
import {useGetPost} from '@/state/posts/queries/query'
import {useAgent} from '@/state/session'
import {useUpdatePostThreadThreadgateQueryCache} from '../thread/cache/cache'
import {useThreadgateHiddenReplyUrisAPI} from './hidden-replies'
import {threadgateRecordQueryKeyRoot, threadgateViewQueryKeyRoot} from './queries'
import {updateThreadgateAllow, upsertThreadgate} from './repository'

const POLLS = 5
const POLL_DELAY = 1000

interface AllowChange {
  postUri: string
  allow: ThreadgateAllowUISetting[]
}

/** Sets who may reply to a thread. It is done when the gate is written; what is shown follows soon. */
export function useSetThreadgateAllowMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const pollForGate = usePollForGate()
  const showOnThread = useUpdatePostThreadThreadgateQueryCache()

  // A key with only the root matches the queries of every post under it, so gates of other threads
  // are refreshed as well.
  const refresh = (root: string) => void queryClient.invalidateQueries({queryKey: [root]})

  const follow = async (change: AllowChange) => {
    // Taken before the first wait, so that a poll outlasting a change of account writes nothing
    // into the new one's cache.
    const isCurrent = whileSignedIn()
    refresh(threadgateRecordQueryKeyRoot)
    const view = await pollForGate(change, isCurrent)
    if (!isCurrent()) return
    if (view) showOnThread(view)
    refresh(threadgateRecordQueryKeyRoot)
    refresh(threadgateViewQueryKeyRoot)
  }
  return useMutation({
    mutationFn: ({postUri, allow}: AllowChange) => updateThreadgateAllow({agent, postUri, allow}),
    // The promise is dropped on purpose: if it were returned, the mutation would stay pending
    // until the polling ended.
    onSuccess: (_, change) => void follow(change),
  })
}

/** Waits until the network shows the gate as it was asked for; nothing when it takes too long. */
function usePollForGate() {
  const getPost = useGetPost()
  const read = async ({postUri, allow}: AllowChange): Promise<ThreadgateView> => {
    const {threadgate} = await getPost({uri: postUri})
    if (!threadgate) {
      throw new Error(
        'useSetThreadgateAllowMutation: could not fetch threadgate, appview may not be ready yet',
      )
    }
    const shown = threadgateViewToAllowUISetting(threadgate)
    // Throwing is what makes retry ask again. The comparison is by text, so an older gate, still
    // with the former rules, isn't taken for the new one.
    if (JSON.stringify(shown) !== JSON.stringify(allow)) {
      throw new Error("useSetThreadgateAllowMutation: appview isn't ready yet")
    }
    return threadgate
  }
  return (change: AllowChange, again: () => boolean) =>
    retry(POLLS, again, () => read(change), POLL_DELAY).catch(() => undefined)
}

interface VisibilityChange {
  /** The first post of the thread. */
  postUri: string
  replyUri: string
  action: 'hide' | 'show'
}

/** Hides a reply from the user's own thread, or shows it again, at once. */
export function useToggleReplyVisibilityMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const {addHiddenReplyUri, removeHiddenReplyUri} = useThreadgateHiddenReplyUrisAPI()
  const setHidden = (uri: string, isHidden: boolean) =>
    isHidden ? addHiddenReplyUri(uri) : removeHiddenReplyUri(uri)

  return useMutation({
    mutationFn: async ({postUri, replyUri, action}: VisibilityChange) => {
      const isCurrent = whileSignedIn()
      // Runs before the first wait, so the reply vanishes at the press and not when the server
      // answers.
      setHidden(replyUri, action === 'hide')
      try {
        await upsertThreadgate({agent, postUri}, current => {
          if (action === 'hide') {
            const hiddenReplies = [replyUri]
            return current
              ? mergeThreadgateRecords(current, {hiddenReplies})
              : createThreadgateRecord({post: postUri, hiddenReplies})
          }
          // Without a gate nothing is hidden in the record, so there is nothing to write; showing
          // a reply must not create a gate.
          if (!current) return
          const others = current.hiddenReplies?.filter(uri => uri !== replyUri)
          // Only the list is replaced, so the rules on who may reply survive.
          return {...current, hiddenReplies: others ?? []}
        })
      } catch (error) {
        // Sets the opposite of what was asked: after a failed hide the reply is marked as shown.
        // The store is emptied on a change of account, so a late failure must not write into it.
        if (isCurrent()) setHidden(replyUri, action === 'show')
        throw error
      }
    },
    onSuccess: () => {
      void queryClient.invalidateQueries({queryKey: [threadgateRecordQueryKeyRoot]})
    },
  })
}
