import {useEffect} from 'react'
import {flag} from '@/atproto/lexicon/read'
import {createStore} from '@/base/store'
import {IS_DEV} from '@/env'
import {Logger} from '@/logger'
import {Nux} from '@/state/first-run-notices/notices'
import {useNux, useSaveNux} from '@/state/first-run-notices/use-nux'
import {device, useStorage} from '@/storage'

const ID = Nux.PolicyUpdate202508

export {ID as ACTIVE_UPDATE_ID}

/**
 * Turns the notice on. What is stored on the phone counts for every account there: whoever turns it on
 * must want one person's "read" to be everybody's.
 */
export const POLICY_UPDATE_IS_ENABLED = false as boolean

export const logger = Logger.create(Logger.Context.PolicyUpdate)

/** What draws the notice has loaded. */
export const isReadyToShowOverlay = createStore(false)
export const setIsReadyToShowOverlay = () => isReadyToShowOverlay.set(true)

export interface PolicyUpdateState {
  completed: boolean
  complete: () => void
}

export const COMPLETED: PolicyUpdateState = {completed: true, complete() {}}

interface Facts {
  nuxIsReady: boolean
  nuxIsCompleted: boolean
  nuxIsOptimisticallyCompleted: boolean
  completedForDevice: boolean
}

/** Until the account's own record is known, nobody is bothered. */
export const computeCompletedState = ({
  nuxIsReady,
  nuxIsCompleted,
  nuxIsOptimisticallyCompleted,
  completedForDevice,
}: Facts) =>
  nuxIsOptimisticallyCompleted || completedForDevice || (nuxIsReady ? nuxIsCompleted : true)

const DONE = {id: ID, completed: true}

/** Who has read it on one side, on the phone or in the account, has read it on the other. */
export function syncCompletedState({
  nuxIsReady,
  nuxIsCompleted,
  nuxIsOptimisticallyCompleted,
  completedForDevice,
  save,
  setCompletedForDevice,
}: Facts & {
  save: (nux: typeof DONE) => void
  setCompletedForDevice: (completed: boolean) => void
}) {
  if (!nuxIsReady) return
  if (!nuxIsCompleted && !nuxIsOptimisticallyCompleted && completedForDevice) {
    logger.debug('syncing device state to server state')
    save(DONE)
  } else if (nuxIsCompleted && !completedForDevice) {
    logger.debug('syncing server state to device state')
    setCompletedForDevice(true)
  }
}

export function usePolicyUpdateState({enabled}: {enabled: boolean}): PolicyUpdateState {
  const {nux, status} = useNux(ID)
  const {mutate: save, variables} = useSaveNux()
  const [onDevice, setCompletedForDevice] = useStorage(device, [ID], flag)
  const [override] = useStorage(device, ['policyUpdateDebugOverride'], flag)
  const facts = {
    nuxIsReady: status === 'ready',
    nuxIsCompleted: nux?.completed === true,
    nuxIsOptimisticallyCompleted: variables?.completed === true,
    completedForDevice: onDevice === true,
  }
  const completed = computeCompletedState(facts)

  useEffect(() => {
    if (!enabled) return
    logger.debug('state', {completed, nux, completedForDevice: onDevice})
    if (!(IS_DEV && override)) syncCompletedState({...facts, save, setCompletedForDevice})
  }, [enabled, completed, nux, status, variables, onDevice, override])

  if (!enabled) return COMPLETED
  return {
    completed,
    complete() {
      logger.debug('user completed')
      save(DONE)
      setCompletedForDevice(true)
    },
  }
}

/** Who signs up agrees to the terms in force, and need not be told that they are new. */
export const usePreemptivelyCompleteActivePolicyUpdate = () => preemptivelyComplete

function preemptivelyComplete() {
  logger.debug('preemptively completing active policy update')
  device.set([ID], true)
}
