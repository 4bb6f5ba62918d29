import type {ViewStyle} from 'react-native'

/** A browser has masks for what the phone's lists do by themselves. */
export const fadingTop: typeof import('./fading-edge').fadingTop = length => ({
  around: {maskImage: `linear-gradient(to bottom, transparent, black ${length}px)`} as ViewStyle,
})
