import {createContext, useContext} from 'react'
import type {SharedValue} from 'react-native-reanimated'
import type {ViewHandle} from '@/state/posts/handoffs/photo-flight'

/** For the picture in which a flight arrives that opened the page. */
export interface PhotoLanding {
  /** 1 while the page's own picture must not be seen. */
  hidden: SharedValue<number>
  /** Takes the picture's view, so that it can fly back from there. */
  report(view: ViewHandle): void
  /** The arriving picture is still in the air. */
  flying: boolean
}

const Landing = createContext<PhotoLanding | null>(null)
Landing.displayName = 'PhotoLanding'

export const PhotoLandingProvider = Landing.Provider
export const usePhotoLanding = () => useContext(Landing)
