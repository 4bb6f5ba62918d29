import type {TextStyle} from 'react-native'

/** A phone's texts and fields keep to their boxes by themselves, and know which size is their own. */
export const OWN_SIZE: TextStyle | undefined = undefined
