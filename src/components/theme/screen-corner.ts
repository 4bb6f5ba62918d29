import {initialWindowMetrics} from 'react-native-safe-area-context'

/** The corner radius of the phone's own screen, fixed at start so that worklets can capture it. */
export const SCREEN_CORNER = (initialWindowMetrics?.insets.top ?? 0) >= 40 ? 55 : 22
