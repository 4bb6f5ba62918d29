import {useFocusEffect} from '@react-navigation/native'
import {useCallback, useRef} from 'react'

/** Runs each time the user comes back to the screen. Give it a stable function. */
export function useRefreshOnFocus(refresh: () => unknown) {
  const isFirst = useRef(true)
  useFocusEffect(
    useCallback(() => {
      if (isFirst.current) isFirst.current = false
      else void refresh()
    }, [refresh]),
  )
}
