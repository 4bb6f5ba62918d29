import {useLingui} from '@lingui/react/macro'
import {lazy, Suspense, useEffect, useState} from 'react'
import {View} from 'react-native'
import {useDrawn} from '@/base/useDrawn'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {ErrorBoundary} from '@/components/ErrorBoundary/ErrorBoundary'
import {TimesLarge_Stroke2_Corner0_Rounded as Times} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {late} from '@/components/late'
import {atoms as a, useTheme} from '@/components/theme'
import {IS_GAMES_APP} from '@/env'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useActiveStarterPack} from '@/state/account/logged-out/starter-pack'
import {useLoggedOutView, useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {firstScreen, LoggedOutScreenState} from './screen-state'
import {SplashScreen} from './welcome/SplashScreen'

const Login = late(() => import('@/screens/account/Login/Login'), 'Login')
const Signup = late(() => import('@/screens/account/Signup/Signup'), 'Signup')
const GamesSplash = lazy(() => import('./games/VerOrudor'))
const LandingScreen = lazy(
  () => import('@/screens/starter-packs/StarterPack/landing/LandingScreen'),
)
const Splash = IS_GAMES_APP ? GamesSplash : SplashScreen

const {S_LoginOrCreateAccount, S_Login, S_CreateAccount, S_StarterPack} = LoggedOutScreenState

interface Props {
  /** The name of the screen that this one stands in for. */
  wanted?: string
  onClose?: () => void
}

/** What guests see in place of screens that need an account. */
export function LoggedOut({wanted, onClose}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {requestedAccountSwitchTo: requested} = useLoggedOutView()
  const {setIsOnAuthForm, clearRequestedAccount} = useLoggedOutViewControls()
  const [screen, setScreen] = useState(() => firstScreen(requested))
  const [followed, setFollowed] = useState(requested)
  if (requested !== followed) {
    setFollowed(requested)
    if (requested) setScreen(firstScreen(requested))
  }
  const pack = useActiveStarterPack()
  const reasons: {[wanted: string]: string | undefined} = {
    PostThread: t`Sign in to read this post`,
    LiveViewer: t`Sign in to watch this live`,
  }
  const isOnForm = screen === S_Login || screen === S_CreateAccount
  useEffect(() => {
    setIsOnAuthForm(isOnForm)
    return () => setIsOnAuthForm(false)
  }, [isOnForm, setIsOnAuthForm])

  // They are there by the time somebody presses.
  const drawn = useDrawn()
  useEffect(() => {
    if (drawn) for (const form of [Login, Signup]) form.preload().catch(() => undefined)
  }, [drawn])

  /** Who came for a starter pack can look at it before they join. */
  const leaveForm = () => {
    clearRequestedAccount()
    setScreen(pack ? S_StarterPack : S_LoginOrCreateAccount)
  }
  return (
    <View testID="loggedOut" style={[a.flex_1, atoms.bg]}>
      <ErrorBoundary>
        <Suspense>
          {screen === S_LoginOrCreateAccount && (
            <Splash
              reason={wanted && reasons[wanted]}
              onPressSignIn={() => setScreen(S_Login)}
              onPressCreateAccount={() => setScreen(S_CreateAccount)}
            />
          )}
          {screen === S_Login && <Login onPressBack={leaveForm} />}
          {screen === S_CreateAccount && <Signup onPressBack={leaveForm} />}
          {screen === S_StarterPack && <LandingScreen setScreenState={setScreen} />}
        </Suspense>
      </ErrorBoundary>
      {onClose && !isOnForm && <CloseButton onPress={onClose} />}
    </View>
  )
}

function CloseButton({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const reading = useReading()
  const {top} = useSafeAreaInsets()
  return (
    <Button
      testID="closeLoggedOut"
      label={t`Not now`}
      size="small"
      shape="round"
      color="secondary"
      variant="ghost"
      PressableComponent={PressableScale}
      onPress={onPress}
      style={[a.absolute, a.z_50, {top: top + 17}, reading.atStart(12)]}
    >
      <ButtonIcon icon={Times} size="lg" />
    </Button>
  )
}
