import {DarkTheme, DefaultTheme, type Theme as NavigationTheme} from '@react-navigation/native'
import {Fragment, type ReactNode, Suspense, useEffect, useState} from 'react'
import {StatusBar} from 'react-native'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {afterFrame} from '@/base/after-frame'
import {tellFirstScreen} from '@/base/first-screen'
import {useDrawn} from '@/base/useDrawn'
import {ErrorBoundary} from '@/components/ErrorBoundary/ErrorBoundary'
import {BehindLayers} from '@/components/layer/Layer'
import {DO_NOT_USE as useFaces} from '@/components/Text/faces'
import {atoms as a, ThemeProvider, useColorModeTheme, useTheme} from '@/components/theme'
import {NavigationContainer} from '@/platform/navigation-container'
import {QueryProvider} from '@/state/queries/QueryProvider'
import {useMirvakUserRegistration} from '@/state/session/backend/registration'
import {useSessionStart} from '@/state/session/start'
import {noteTouch, setLastBack} from '@/state/shell/layers'
import {navigationRef, openInItsTab} from '@/state/shell/navigation/ref'
import {useStarterPackEntry} from '@/state/starter-packs/starter-pack-entry/useStarterPackEntry'
import {useAccountChange} from './account/gated-stack/after-sign-in'
import type {LinkState} from './deep-links/state-from-path'
import {findStart} from './first-screen'
import {HOOKS, HOSTS, PROVIDERS} from './mounts'
import {nest} from './nested'
import {useAwaitedNotices} from './notices'
import {RootNavigator} from './RootNavigator'
import {hideSplash} from './splash'
import {Waiting} from './Waiting'

export function InnerApp() {
  return (
    <QueryProvider>
      <ThemeProvider theme={useColorModeTheme()}>
        <GestureHandlerRootView style={a.flex_1} onStartShouldSetResponderCapture={noteTouch}>
          {nest(
            PROVIDERS,
            <ErrorBoundary>
              <Start />
            </ErrorBoundary>,
          )}
        </GestureHandlerRootView>
      </ThemeProvider>
    </QueryProvider>
  )
}

/** Until it is known who is there and what they want to see, nothing can be shown. */
function Start() {
  const hasArrived = useStarterPackEntry()
  const session = useSessionStart()
  const isSettled = session === 'settled'
  const [start, setStart] = useState<{state?: LinkState}>()
  // Last, and apart from whatever else changes: React shows what a store tells only after all that it begins.
  useEffect(() => {
    if (isSettled) void findStart().then(state => void setTimeout(setStart, 0, {state}))
  }, [isSettled])
  const [hasFonts, fontError] = useFaces()
  const theme = useTheme()
  if (!hasArrived) return null
  if (!isSettled || !start || !(hasFonts || fontError)) {
    return <Waiting offline={session === 'offline'} />
  }
  return (
    <NavigationContainer
      ref={navigationRef}
      initialState={start.state}
      theme={navigationThemeOf(theme)}
      onUnhandledAction={openInItsTab}
    >
      <StatusBar barStyle={theme.name === 'light' ? 'dark-content' : 'light-content'} />
      {running(FIRST_HOOKS)}
      <BehindLayers>
        <RootNavigator />
      </BehindLayers>
      <Beside />
    </NavigationContainer>
  )
}

/** The first screen stands. When nothing lies over the screens, the system's back button goes back. */
const useStanding = () =>
  useEffect(() => {
    // At once, and no sooner: the phone gets the first screen after all layout effects have run.
    hideSplash()
    afterFrame(tellFirstScreen)
    return setLastBack(goBack)
  }, [])

/** They run with the first screen. What that asks for waits for the token that the registration brings. */
const FIRST_HOOKS = [useAccountChange, useAwaitedNotices, useMirvakUserRegistration, useStanding]

/** What goes on beside the screens, and what floats over them, waits until the first one is drawn. */
function Beside() {
  const drawn = useDrawn()
  if (!drawn) return null
  return (
    <>
      {running(HOOKS)}
      {inGroups(HOSTS, Host => (
        <Host />
      ))}
    </>
  )
}

const GROUP = 8

/** React looks at all the neighbours of what changes: so each has few. */
const inGroups = <Item,>(items: readonly Item[], draw: (item: Item) => ReactNode) =>
  Array.from({length: Math.ceil(items.length / GROUP)}, (_, at) => (
    <Fragment key={at}>
      {items.slice(at * GROUP, (at + 1) * GROUP).map((item, i) => (
        <Apart key={i}>{draw(item)}</Apart>
      ))}
    </Fragment>
  ))

/** One of them can fail, or come late, without the rest. */
const Apart = ({children}: {children: ReactNode}) => (
  <ErrorBoundary renderError={() => null}>
    <Suspense>{children}</Suspense>
  </ErrorBoundary>
)

const running = (hooks: readonly (() => void)[]) =>
  inGroups(hooks, useIt => <Running useIt={useIt} />)

function Running({useIt}: {useIt: () => void}): ReactNode {
  useIt()
  return null
}

function goBack(): boolean {
  if (!navigationRef.canGoBack()) return false
  navigationRef.goBack()
  return true
}

function navigationThemeOf({name, atoms, palette}: ReturnType<typeof useTheme>): NavigationTheme {
  const base = name === 'light' ? DefaultTheme : DarkTheme
  return {
    ...base,
    colors: {
      ...base.colors,
      primary: palette.primary_500,
      background: atoms.bg.backgroundColor,
      card: atoms.bg.backgroundColor,
      text: atoms.text.color,
    },
  }
}
