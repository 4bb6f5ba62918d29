/*
 * Shares two accessibility settings of the phone with the views below the provider. Watchers write
 * each change into state, and the context hands it on; outside a provider both read as false.
 */
import {createContext, type ReactNode, useContext, useEffect, useState} from 'react'
import {watchReduceMotion, watchScreenReader} from '@/platform/accessibility'
import {PlatformInfo} from '@/platform/platform-info'

const A11yContext = createContext({reduceMotionEnabled: false, screenReaderEnabled: false})
A11yContext.displayName = 'A11yContext'

/** What the user asked of the whole phone, known from the first drawing on. */
export function Provider({children}: {children: ReactNode}) {
  // React calls this function itself, for the first render only. The screen reader starts as false
  // until its watcher reports.
  const [reduceMotionEnabled, setReduceMotion] = useState(PlatformInfo.getIsReducedMotionEnabled)
  const [screenReaderEnabled, setScreenReader] = useState(false)
  useEffect(() => {
    const stops = [watchReduceMotion(setReduceMotion), watchScreenReader(setScreenReader)]
    return () => {
      for (const stop of stops) stop()
    }
  }, [])
  return <A11yContext value={{reduceMotionEnabled, screenReaderEnabled}}>{children}</A11yContext>
}

export const useA11y = () => useContext(A11yContext)
