import {useFocusEffect, useIsFocused} from '@react-navigation/native'
import {createContext, useContext, useEffect, useLayoutEffect} from 'react'
import {withTiming} from 'react-native-reanimated'
import {minimalShellMode} from './bar-metrics/shell-layout'

const CHANGE = {duration: 200}

/** The screens in front that need the whole phone. */
let needing = 0

/** A page below, such as Home when a room of it comes late, brings no bar over a screen that needs the phone. */
function setMinimalShellMode(on: boolean) {
  const mode = on || needing > 0 ? 1 : 0
  minimalShellMode.headerMode.set(withTiming(mode, CHANGE))
  minimalShellMode.footerMode.set(withTiming(mode, CHANGE))
}

export const useSetMinimalShellMode = () => setMinimalShellMode

const showWholeShell = () => setMinimalShellMode(false)

/** Header and foot come back whenever the screen comes to the front. */
export const useWholeShell = () => useFocusEffect(showWholeShell)

/** Hears whether the page in it has the whole phone. */
export const TakesPhone = createContext<(takes: boolean) => void>(() => {})
TakesPhone.displayName = 'TakesPhone'

/** The screen has the whole phone while it is in front, with `isNeeded`. */
export function useMinimalShell(isNeeded = true) {
  const isInFront = useIsFocused() && isNeeded
  const tell = useContext(TakesPhone)
  // Also on its way out: it would jump as it goes.
  useLayoutEffect(() => tell(isNeeded), [tell, isNeeded])
  // Not on the focus events: the next screen has its turn before the covered one lets go.
  useEffect(() => {
    if (!isInFront) return
    needing++
    setMinimalShellMode(true)
    return () => {
      needing--
      setMinimalShellMode(false)
    }
  }, [isInFront])
}
