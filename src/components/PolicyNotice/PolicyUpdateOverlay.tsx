import {FullWindowOverlay} from '@/components/Layout/FullWindowOverlay'
import {Layer} from '@/components/layer/Layer'
import {ENV} from '@/env'
import {
  POLICY_UPDATE_IS_ENABLED,
  usePolicyUpdateState,
} from '@/state/first-run-notices/policy-update'
import {useSession} from '@/state/session'
import {Content} from './Content'
import {Portal} from './outlet'

/** Tells a signed-in user of new terms, once, before anything else. */
export function PolicyUpdateOverlay() {
  const {hasSession} = useSession()
  const enabled = POLICY_UPDATE_IS_ENABLED && hasSession && ENV !== 'e2e'
  const state = usePolicyUpdateState({enabled})
  if (state.completed) return null
  return (
    <Portal>
      <FullWindowOverlay>
        <Layer above fills leave={() => false}>
          <Content state={state} />
        </Layer>
      </FullWindowOverlay>
    </Portal>
  )
}
