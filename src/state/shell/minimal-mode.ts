import {useFocusEffect, useIsFocused} from '@react-navigation/native'
import {createContext, useContext, useEffect, useLayoutEffect} from 'react'
import {withTiming} from 'react-native-reanimated'
import {minimalShellMode} from './bar-metrics/shell-layout'

const CHANGE = {duration: 200}

/** Screens that need the whole phone turn the minimal shell on while they are in front. */
function setMinimalShellMode(on: boolean) {
  const mode = on ? 1 : 0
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
    setMinimalShellMode(true)
    return () => setMinimalShellMode(false)
  }, [isInFront])
}
