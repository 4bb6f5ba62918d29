import {useEffect, useEffectEvent} from 'react'
import type {ActionSlots, ActionVerb} from '@/lib/actions/action'
import {newAction} from '@/lib/actions/begin'
import type {Point} from '@/lib/places/geocode'
import {replaceAction} from '@/state/home/explore/action'
import {beginAction} from '@/state/home/explore/begin'
import {readTown} from '@/state/places/memory'
import {useSession} from '@/state/session'
import {takeSaid} from './handed'
import {useLastKnownPoint} from './last-point'
import {readActionMemory} from './memory'
import {beginOutside} from './switch'

interface Options {
  /** It belongs to an explore tab. */
  inTab?: boolean
  /** The last known point. */
  point?: Point | null
}

function useNewAction() {
  const did = useSession().currentAccount?.did
  return (verb: ActionVerb, slots: ActionSlots, point: Point | null, inTab: boolean) =>
    newAction(verb, slots, {memory: readActionMemory(did), city: readTown(did), point}, inTab)
}

/** Begins a sentence and puts it in front. What is not given is guessed. */
export function useBeginAction() {
  const create = useNewAction()
  return (verb: ActionVerb, slots: ActionSlots = {}, {inTab = false, point}: Options = {}) => {
    const action = create(verb, slots, point ?? null, inTab)
    if (inTab) replaceAction(action)
    else beginOutside(action)
  }
}

/** Lets the assistant and the search begin sentences, as long as the view is there that shows them. */
export function useLetOthersBegin() {
  const begin = useEffectEvent(useBeginAction())
  useEffect(() => beginAction.fill((verb, slots) => begin(verb, {...slots, ...takeSaid(verb)})), [])
}

/** Makes the sentence that a tab would begin with, without putting it in front. */
export function useProposeTabAction() {
  const create = useNewAction()
  const point = useLastKnownPoint()
  return {
    ready: point !== undefined,
    make: (verb: ActionVerb, slots: ActionSlots = {}) => create(verb, slots, point ?? null, true),
  }
}
