import '@/platform/engine'
// It watches everything that loads after it.
import '@/logger/crash-reports'
// It must be there before anything that draws.
import 'react-native-gesture-handler'
import {registerRootComponent} from 'expo'
import {LogBox} from 'react-native'
import {holdForFirstScreen} from '@/base/first-screen'
import {pressOnlyWhatWasTouched, showPressesAtOnce, throwOnlyWhatMoves} from '@/platform/presses'
import App from '@/shell/App'
import {registerCallPushes} from '@/shell/calls/register-pushes'
import {keepSplash} from '@/shell/splash'

keepSplash()
holdForFirstScreen()
showPressesAtOnce()
pressOnlyWhatWasTouched()
throwOnlyWhatMoves()
LogBox.ignoreLogs(['Require cycle:'])
registerCallPushes()
registerRootComponent(App)
