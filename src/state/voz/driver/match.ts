import {createStore, type Store} from '@/base/store'
import {messageOf} from '@/lib/errors/log'
import {applySig} from '@/lib/voz/engine/engine'
import {SigError} from '@/lib/voz/engine/errors'
import type {SigAction, SigEvent, SigState} from '@/lib/voz/engine/types'
import {logger} from '@/logger'

/** What the last step did: the board plays `events` from `before` on, and ends at the match as it is. */
export interface VozFeed {
  /** The number of the step. */
  seq: number
  events: SigEvent[]
  before: SigState
}

interface RunningMatch {
  state: SigState
  feed: VozFeed
}

export interface VozMatch extends Pick<Store<RunningMatch>, 'get' | 'subscribe'> {
  /** Tells whether the rules allowed the action. */
  act(action: SigAction): boolean
  /** Goes on from another state, which the board shows at once. */
  restart(state: SigState): void
}

/** A match that runs on this phone. `keep` hears of each new state before anybody sees it. */
export function createMatch(
  initial: SigState,
  seqBase: number,
  keep: (state: SigState) => void,
): VozMatch {
  const first: RunningMatch = {state: initial, feed: {seq: seqBase, events: [], before: initial}}
  const {get, set, subscribe} = createStore(first)

  const publish = (state: SigState, events: SigEvent[], before: SigState) => {
    guarded('sig: match not kept', () => keep(state))
    set(({feed}) => ({state, feed: {seq: feed.seq + 1, events, before}}))
  }

  return {
    get,
    subscribe,
    act(action) {
      const before = get().state
      const step = guarded('sig: action failed', () => applySig(before, action))
      if (step) publish(step.state, step.events, before)
      return !!step
    },
    restart: state => publish(state, [], state),
  }
}

/** What the rules refuse is no fault; everything else is logged, and the match goes on. */
export function guarded<T>(fault: string, task: () => T): T | undefined {
  try {
    return task()
  } catch (error) {
    if (!(error instanceof SigError)) logger.error(fault, {safeMessage: messageOf(error)})
    return undefined
  }
}
