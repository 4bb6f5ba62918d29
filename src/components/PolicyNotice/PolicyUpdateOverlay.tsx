import {useEffect, useEffectEvent} from 'react'
import {FullWindowOverlay} from '@/components/Layout/FullWindowOverlay'
import {Layer} from '@/components/layer/Layer'
import {Content} from './Content'
import {Portal, usePolicyUpdateContext} from './context'

/** Tells a signed-in user of new terms, once, before anything else. */
export function PolicyUpdateOverlay() {
  const {state, setIsReadyToShowOverlay} = usePolicyUpdateContext()
  const isThere = useEffectEvent(setIsReadyToShowOverlay)
  useEffect(() => isThere(), [])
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
