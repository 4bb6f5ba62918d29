import type {ModerationOpts} from '@/atproto/moderation/types'
import type {AnyThreadItem, ThreadListItem, ThreadView} from '../types'
import {annotate, type Entry} from './annotate'
import {
  threadPost,
  threadPostBlocked,
  threadPostNotFound,
  threadPostNoUnauthenticated,
} from './rows'

export interface ThreadRowOptions {
  view: ThreadView
  threadgateHiddenReplies: ReadonlySet<string>
  moderationOpts: ModerationOpts
  /** Leaves covered replies where they are, for lists that have no place apart. */
  skipModerationHandling?: boolean
}

/**
 * Turns a thread into rows, in the order of the answer. A direct reply that is covered, muted or hidden
 * goes to the other items, with all that is written under it; a deeper one is covered in its place.
 */
export function sortAndAnnotateThreadItems(
  items: readonly AnyThreadItem[],
  options: ThreadRowOptions,
): {threadItems: ThreadListItem[]; otherThreadItems: ThreadListItem[]} {
  const main: Entry[] = []
  const apart: Entry[] = []
  let place = main
  for (const item of items) {
    const row = toRow(item, options)
    if (!row) continue
    if (item.depth <= 1) {
      const isCovered = item.depth === 1 && row.type === 'threadPost' && row.isBlurred
      place = isCovered && !options.skipModerationHandling ? apart : main
    }
    place.push({item, row})
  }
  return {
    threadItems: annotate(main, options.view),
    otherThreadItems: annotate(apart, options.view),
  }
}

/** Nothing for a kind of item that this version does not know. */
function toRow(item: AnyThreadItem, options: ThreadRowOptions): Entry['row'] | undefined {
  const {uri, depth, value} = item
  switch (value.$type) {
    case 'app.zudi.unspecced.defs#threadItemPost':
      return threadPost({uri, depth, value, ...options})
    case 'app.zudi.unspecced.defs#threadItemNoUnauthenticated':
      return threadPostNoUnauthenticated({uri, depth, value})
    case 'app.zudi.unspecced.defs#threadItemNotFound':
      return threadPostNotFound({uri, depth, value})
    case 'app.zudi.unspecced.defs#threadItemBlocked':
      return threadPostBlocked({uri, depth, value})
  }
}
