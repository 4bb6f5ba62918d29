import {useEffect, useState} from 'react'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'

/** The app is in front. A start that is not quite there yet counts. */
export function useAppActive(): boolean {
  const [isActive, setActive] = useState(() => getCurrentState() !== 'background')
  useEffect(() => {
    const listening = onAppStateChange(state => setActive(state === 'active'))
    return () => listening.remove()
  }, [])
  return isActive
}
