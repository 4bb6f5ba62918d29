import type {ViewStyle} from 'react-native'
import {Easing} from 'react-native-reanimated'

/** How the cards move. */
export const EASE = Easing.bezier(0.22, 0.61, 0.36, 1)

/**
 * For the box that a card flies in, which its transform alone moves. A browser then draws the card once for
 * the whole flight, as a phone does by itself.
 */
export const FLYING = {position: 'absolute', willChange: 'transform'} as ViewStyle
