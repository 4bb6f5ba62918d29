import {useEffect} from 'react'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {useAnalytics} from './analytics'

/** Draws nothing: records when the app comes to the front and how long it stayed there. */
export function PassiveAnalytics() {
  const {metric} = useAnalytics()
  useEffect(() => {
    let start = getCurrentState() === 'active' ? performance.now() : undefined
    const subscription = onAppStateChange(state => {
      if (state === 'active') {
        start = performance.now()
        metric('state:foreground', {})
      } else if (start !== undefined) {
        metric('state:background', {
          secondsActive: Math.round((performance.now() - start) / 1000),
        })
      }
    })
    return () => subscription.remove()
  }, [metric])
  return null
}
