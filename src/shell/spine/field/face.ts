import type {ThreadReply} from '@/state/posts/handoffs/thread-reply'
import type {SpineSearch} from '@/state/search/search'
import type {SpineSearchContext} from '@/state/shell/spine/context'
import {doorOf, type Stage} from '@/state/shell/spine/stage'

/**
 * The bar has two sides, of which one is open and the other a circle: the seats, and what can be said
 * here. That is the app's own field, the search of the screen in front, or the answer to its thread.
 */
export type BarFace = 'seats' | 'field' | 'room' | 'reply'

interface Shown {
  search: Pick<SpineSearch, 'open' | 'inline'>
  stage: Stage
  lent: SpineSearchContext | null
  reply: Pick<ThreadReply, 'owner' | 'composing'> | null
  /** The thread over which the user has turned back to the seats. */
  turnedAt: unknown
}

export function faceOf({search, stage, lent, reply, turnedAt}: Shown): BarFace {
  if (lent) return 'room'
  if ((search.open && search.inline) || doorOf(stage) !== 'lines') return 'field'
  // Who writes an answer does so in the thread itself.
  return reply && !reply.composing && reply.owner !== turnedAt ? 'reply' : 'seats'
}
