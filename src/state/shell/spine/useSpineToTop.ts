import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent} from 'react'
import {setSpineToTopContext} from './context'

/** Lends the spine the way to the top of a screen's list, while that screen is in front. */
export function useSpineToTop(isScreen: boolean, scrollToTop: () => void) {
  const isInFront = useIsFocused() && isScreen
  const scroll = useEffectEvent(scrollToTop)
  useEffect(() => {
    if (!isInFront) return
    setSpineToTopContext(() => scroll())
    return () => setSpineToTopContext(null)
  }, [isInFront])
}
