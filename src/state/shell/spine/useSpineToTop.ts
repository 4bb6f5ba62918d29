import {useEffectEvent} from 'react'
import {useWhileInFront} from '../navigation/in-front'
import {setSpineToTopContext} from './context'

/** Lends the spine the way to the top of a screen's list, while that screen is in front. */
export function useSpineToTop(isScreen: boolean, scrollToTop: () => void) {
  const scroll = useEffectEvent(scrollToTop)
  useWhileInFront(() => {
    setSpineToTopContext(() => scroll())
    return () => setSpineToTopContext(null)
  }, isScreen)
}
