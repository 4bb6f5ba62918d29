import {useIsFocused} from '@react-navigation/native'
import {createContext, useContext} from 'react'

/** Whether the tab around a screen is the one that is seen. What stands in no tab counts as seen. */
export const TabFocusContext = createContext(true)
TabFocusContext.displayName = 'TabFocusContext'
export const useTabIsFocused = () => useContext(TabFocusContext)

/** Whether somebody looks at the view: its screen is in front, and so is its tab. */
export function useInFront() {
  const isScreenFocused = useIsFocused()
  return useTabIsFocused() && isScreenFocused
}
