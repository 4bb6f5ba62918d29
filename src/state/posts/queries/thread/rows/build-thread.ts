/*
 * Puts together the row list for the screen from rows that are already sorted and annotated. A
 * loading thread gets skeletons for what is not known yet. A loaded one gets the reply composer
 * and, at its end, the other replies or a button for them. Both ways copy `threadItems` before
 * they add to it, so the caller's array stays as it was.
 */
import type {ReplyComposerItem, ThreadListItem, ThreadPostItem} from '../types'
import {skeleton} from './rows'

const REPLY_SKELETONS = 4
const replyComposer: ReplyComposerItem = {type: 'replyComposer', key: 'replyComposer'}

const allowsReplies = ({value}: ThreadPostItem) => !value.post.viewer?.replyDisabled

interface Thread {
  threadItems: ThreadListItem[]
  otherThreadItems: ThreadListItem[]
  serverOtherThreadItems: ThreadListItem[]
  isLoading: boolean
  hasSession: boolean
  otherItemsVisible: boolean
  hasOtherThreadItems: boolean
  showOtherItems: () => void
}

/** The rows of a thread as the screen lists them. */
export function buildThread(thread: Thread): ThreadListItem[] {
  return thread.isLoading ? buildLoading(thread) : buildLoaded(thread)
}

function buildLoading({threadItems, hasSession}: Thread): ThreadListItem[] {
  const rows = [...threadItems]
  const post = threadItems[0]?.type === 'threadPost' ? threadItems[0] : undefined
  if (!rows.length) rows.push(skeleton({key: 'anchor-skeleton', item: 'anchor'}))
  if (hasSession && !post) rows.push(skeleton({key: 'replyComposer', item: 'replyComposer'}))
  if (hasSession && post && allowsReplies(post)) rows.push(replyComposer)
  // A known post with a `replyCount` of 2 gets two skeletons and one with 0 gets none; the
  // fallback stands in for a missing count.
  const replies = post?.value.post.replyCount ?? REPLY_SKELETONS
  for (let i = 0; i < replies; i++) {
    rows.push(skeleton({key: `anchor-skeleton-reply-${i}`, item: 'reply'}))
  }
  return rows
}

function buildLoaded(thread: Thread): ThreadListItem[] {
  const {otherThreadItems, serverOtherThreadItems, showOtherItems} = thread
  const rows = [...thread.threadItems]
  if (thread.hasSession) {
    const anchor = rows.findIndex(
      row => row.type === 'threadPost' && row.depth === 0 && allowsReplies(row),
    )
    // Without the check, a missing anchor (-1) would put the composer at index 0, above the whole
    // thread.
    if (anchor >= 0) rows.splice(anchor + 1, 0, replyComposer)
  }
  if (!otherThreadItems.length && !thread.hasOtherThreadItems) return rows
  if (thread.otherItemsVisible) return [...rows, ...otherThreadItems, ...serverOtherThreadItems]
  const onPress = showOtherItems
  return [...rows, {type: 'showOtherReplies', key: 'showOtherReplies', onPress}]
}
