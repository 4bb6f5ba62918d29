import type {ViewStyle} from 'react-native'

/** A browser scrolls what is merely hidden to whatever gets its focus. */
export const CLIPPED = {overflow: 'clip'} as unknown as ViewStyle
