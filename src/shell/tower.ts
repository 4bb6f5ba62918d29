import {BottomSheetProvider} from '@/components/BottomSheet/BottomSheet'
import {Provider as DialogStateProvider} from '@/components/Dialog/registry'
import {StripeProvider} from '@/components/orders/checkout/card/StripeProvider'
import {Provider as PortalProvider} from '@/components/Portal/Portal'
import {KeyboardControllerProvider} from '@/platform/keyboard/controller'
import {SafeAreaProvider} from '@/platform/safe-area'
import {Provider as StarterPackProvider} from '@/state/account/logged-out/starter-pack'
import {AnalyticsContext} from '@/state/analytics/analytics'
import {Provider as A11yProvider} from '@/state/device/a11y'
import {Provider as GeolocationProvider} from '@/state/device/geolocation'
import {Provider as OnboardingProvider} from '@/state/device/onboarding'
import I18nProvider from '@/state/language/provider'
import {Provider as PreferencesProvider} from '@/state/preferences'
import {Provider as SessionProvider} from '@/state/session'
import {Provider as ShellStateProvider} from '@/state/shell/provider'
import type {Provider} from './nested'

/** Around the whole app for as long as it runs, the first outermost. A change of direction rebuilds what is below the texts. */
export const TOWER: readonly Provider[] = [
  GeolocationProvider,
  A11yProvider,
  KeyboardControllerProvider,
  OnboardingProvider,
  AnalyticsContext,
  SessionProvider,
  PreferencesProvider,
  I18nProvider,
  ShellStateProvider,
  DialogStateProvider,
  PortalProvider,
  BottomSheetProvider,
  StarterPackProvider,
  SafeAreaProvider,
  StripeProvider,
]
