import {KeyboardControllerProvider} from '@/platform/keyboard/controller'
import {SafeAreaProvider} from '@/platform/safe-area'
import {Provider as A11yProvider} from '@/state/device/a11y'
import I18nProvider from '@/state/language/provider'
import {Provider as SessionProvider} from '@/state/session'
import type {Provider} from './nested'

/** Around the whole app for as long as it runs, the first outermost. A change of direction rebuilds what is below the texts. */
export const TOWER: readonly Provider[] = [
  A11yProvider,
  KeyboardControllerProvider,
  SessionProvider,
  I18nProvider,
  SafeAreaProvider,
]
