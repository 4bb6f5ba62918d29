import {useEffect} from 'react'
import {FullWindowOverlay} from '@/components/Layout/FullWindowOverlay'
import {Layer} from '@/components/layer/Layer'
import {Content} from './Content'
import {usePolicyUpdateContext} from './context'
import {Portal} from './outlet'

/** Tells a signed-in user of new terms, once, before anything else. */
export function PolicyUpdateOverlay() {
  const {state, setIsReadyToShowOverlay} = usePolicyUpdateContext()
  useEffect(setIsReadyToShowOverlay, [])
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
