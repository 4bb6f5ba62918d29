import {useEffect, useEffectEvent} from 'react'
import {View} from 'react-native'
import {FullWindowOverlay} from '@/components/Layout/FullWindowOverlay'
import {atoms as a} from '@/components/theme'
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
        <View style={[a.absolute, a.inset_0, {zIndex: 9999}]}>
          <Content state={state} />
        </View>
      </FullWindowOverlay>
    </Portal>
  )
}
