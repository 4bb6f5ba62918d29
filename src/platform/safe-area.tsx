import type {ReactNode} from 'react'
import {initialWindowMetrics, SafeAreaProvider as Provider} from 'react-native-safe-area-context'

export {SafeAreaInsetsContext, useSafeAreaInsets} from 'react-native-safe-area-context'

/** The first screen is drawn with what the phone said at its start, before the insets are measured. */
export const SafeAreaProvider = ({children}: {children?: ReactNode}) => (
  <Provider initialMetrics={initialWindowMetrics}>{children}</Provider>
)
