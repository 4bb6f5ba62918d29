import {type ReactNode, useState} from 'react'
import {SafeAreaInsetsContext, useSafeAreaInsets} from '@/platform/safe-area'
import {useDropSky} from '@/state/shell/bar-metrics/space-player'
import {TakesPhone} from '@/state/shell/minimal-mode'

interface Props {
  /** It has no bottom bar. A page can also say so later, by `useMinimalShell`. */
  isWhole?: boolean
  children?: ReactNode
}

/** Round a page: where the bar has no place for a talk or live that goes on, the page begins below its drop. */
export function BelowDrop({isWhole = false, children}: Props) {
  const insets = useSafeAreaInsets()
  const sky = useDropSky()
  const [takesPhone, setTakesPhone] = useState(false)
  const isBelow = sky > 0 && (isWhole || takesPhone)
  return (
    <TakesPhone.Provider value={setTakesPhone}>
      <SafeAreaInsetsContext.Provider value={isBelow ? {...insets, top: insets.top + sky} : insets}>
        {children}
      </SafeAreaInsetsContext.Provider>
    </TakesPhone.Provider>
  )
}
