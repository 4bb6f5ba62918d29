import type {SentenceAction} from '@/lib/actions/action'
import {bringUpToDate, getAction} from '@/state/home/explore/action'

/**
 * The sentence that is to be carried out, as it is in the moment of the order; nothing when it has gone,
 * or was carried out already. One whose time was over says another one from now on: that is seen before
 * anything is ordered, and takes another press.
 */
export function sentenceNow(key: SentenceAction['key']): SentenceAction | undefined {
  if (bringUpToDate()) return undefined
  const action = getAction()
  return action && !action.inTab && action.key === key && !action.done ? action : undefined
}
