import type {TextStyle} from 'react-native'

/** A phone's texts and fields keep to their boxes by themselves, and know how far they may grow. */
export const grownUpTo = (_most: number): TextStyle | undefined => undefined
