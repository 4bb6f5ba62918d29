import {useEffect, useEffectEvent} from 'react'
import {onBackButton} from '@/platform/back-button'

/** The phone's back button does this, and nothing else, while `isOn`. */
export function useBackButton(act: () => void, isOn = true) {
  const back = useEffectEvent(act)
  useEffect(() => {
    if (!isOn) return
    return onBackButton(() => {
      back()
      return true
    })
  }, [isOn])
}
