import {useIsFocused} from '@react-navigation/native'
import {createContext, useContext} from 'react'
import {useIsScreenInFront} from '@/state/shell/navigation/in-front'

/** Whether the tab around a screen is the one that is seen. What stands in no tab counts as seen. */
export const TabFocusContext = createContext(true)
TabFocusContext.displayName = 'TabFocusContext'
export const useTabIsFocused = () => useContext(TabFocusContext)

/** Whether somebody looks at the view: its screen is in front, and so is its tab. */
export function useInFront() {
  const isScreenFocused = useIsFocused()
  return useTabIsFocused() && isScreenFocused
}

/** The same for something that is open now and then: nothing is drawn for it while it isn't. */
export function useIsOpenInFront(isOpen: boolean) {
  const isScreenInFront = useIsScreenInFront(isOpen)
  return useTabIsFocused() && isScreenInFront
}
