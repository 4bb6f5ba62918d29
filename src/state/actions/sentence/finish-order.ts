import type {SentenceAction} from '@/lib/actions/action'
import {finishToolSession} from '@/state/assistant/tool-session'
import {changeFood} from '@/state/food/food-page'
import {finishCarriedOut} from '@/state/home/explore/action'
import {openAskRoom} from '@/state/home/explore/ask'
import {rememberAction} from './memory'

interface Ordered {
  /** The sentence as it was when the meal was ordered. */
  action: SentenceAction
  label: string
  did?: string
  id: string
  /** Whoever ordered still looks at it. */
  isInSight: boolean
}

/**
 * A meal was ordered: its sentence is done, and the order is followed on the eat page. False when the
 * sentence or its buyer has gone on meanwhile, which then opens nothing: they have to be told in another way.
 */
export function finishOrder({action, label, did, id, isInSight}: Ordered): boolean {
  const {session, slots} = action
  const what = slots.what?.value
  finishToolSession(session, label, {action: 'order'})
  if (what && !what.startsWith('meal:')) rememberAction(did, {eat: {what}})
  if (!finishCarriedOut(action, {id, label})) return false
  changeFood({step: {name: 'live', orderId: id}})
  if (!isInSight) return false
  openAskRoom('', {name: 'eat', session})
  return true
}
