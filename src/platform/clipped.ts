import type {ViewStyle} from 'react-native'

/** For a view that shows a part of what lies in it, and moves that by itself. */
export const CLIPPED: ViewStyle = {overflow: 'hidden'}
