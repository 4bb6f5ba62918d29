import {ENV} from '@/env'
import {
  isReadyToShowOverlay,
  POLICY_UPDATE_IS_ENABLED,
  setIsReadyToShowOverlay,
  usePolicyUpdateState,
} from '@/state/first-run-notices/policy-update'
import {useSession} from '@/state/session'

/** Whether a signed-in user is still to be told of new terms, and what notes that they were. */
export function usePolicyUpdateContext() {
  const {hasSession} = useSession()
  const isShown = isReadyToShowOverlay.useValue(isReady => POLICY_UPDATE_IS_ENABLED && isReady)
  const enabled = isShown && hasSession && ENV !== 'e2e'
  return {state: usePolicyUpdateState({enabled}), setIsReadyToShowOverlay}
}
