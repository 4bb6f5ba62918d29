import {
  createNavigatorFactory,
  type NavigatorTypeBagBase,
  type ParamListBase,
  type StackActionHelpers,
  StackActions,
  type StackNavigationState,
  StackRouter,
  type StackRouterOptions,
  type TypedNavigator,
  useIsFocused,
  useNavigationBuilder,
} from '@react-navigation/native'
import {
  type NativeStackNavigationEventMap,
  type NativeStackNavigationOptions,
  type NativeStackNavigationProp,
  type NativeStackNavigatorProps,
  NativeStackView,
} from '@react-navigation/native-stack'
import {type ComponentType, Suspense} from 'react'
import {StyleSheet, View, type ViewProps} from 'react-native'
import {IS_NATIVE} from '@/env'
import {leaveApp} from '@/platform/back-button'
import {CLIPPED} from '@/platform/clipped'
import '@/platform/screens'
import {gateFor, guestReturn} from '@/state/account/logged-out/gate'
import {useIsNewcomer} from '@/state/account/logged-out/newcomer'
import {useLoggedOutView, useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useSession} from '@/state/session'
import {useBackButton} from '@/state/shell/layers'
import {HoldForSignIn} from './HoldForSignIn'
import {closedAs, type Surface, surfaceFor} from './surface'
import {Deactivated, LoggedOut, Onboarding, SignupQueued, Takendown} from './surfaces'

export interface GatedOptions extends NativeStackNavigationOptions {
  /** Nobody sees the screen without an account. */
  requireAuth?: boolean
  /** Guests see the screen on the phone, too. */
  allowGuest?: boolean
}

type Props = NativeStackNavigatorProps & {
  /** The view in which the screens lie. */
  Frame?: ComponentType<ViewProps>
}

/** A native stack that shows a guest only what guests may see, and the sign-in over the rest. */
function NativeStackNavigator({
  Frame = View,
  id,
  initialRouteName,
  children,
  layout,
  screenListeners,
  screenOptions,
  screenLayout,
  UNSTABLE_router,
  UNSTABLE_routeNamesChangeBehavior,
  ...rest
}: Props) {
  const {state, describe, descriptors, navigation, render} = useNavigationBuilder<
    StackNavigationState<ParamListBase>,
    StackRouterOptions,
    StackActionHelpers<ParamListBase>,
    GatedOptions,
    NativeStackNavigationEventMap
  >(StackRouter, {
    id,
    initialRouteName,
    children,
    layout,
    screenListeners,
    screenOptions,
    screenLayout,
    UNSTABLE_router,
    UNSTABLE_routeNamesChangeBehavior,
  })
  const {hasSession, currentAccount} = useSession()
  const isNewcomer = useIsNewcomer(currentAccount?.did)
  const {showLoggedOut} = useLoggedOutView()
  const {setShowLoggedOut, clearRequestedAccount} = useLoggedOutViewControls()

  const isOpen = (key: string) => {
    const {requireAuth = false, allowGuest = false} = descriptors[key]?.options ?? {}
    return gateFor({hasSession, requireAuth, allowGuest, isNative: IS_NATIVE}) === 'open'
  }
  const shown = state.routes[state.index]!
  const gated = !isOpen(shown.key)
  const seen = {...descriptors}
  for (const {key, name, params} of state.routes) {
    if (isOpen(key)) continue
    const place = <HoldForSignIn name={name} params={params} isShown={key === shown.key} />
    seen[key] = {...descriptors[key]!, render: () => place}
  }

  const surface = surfaceFor({
    hasSession,
    signupQueued: currentAccount?.signupQueued,
    status: currentAccount?.status,
    isNewcomer,
    showLoggedOut,
    gated,
  })
  const backTo = guestReturn(state.routes, state.index, isOpen)
  const canClose = !gated || backTo !== undefined
  const close = () => {
    setShowLoggedOut(false)
    clearRequestedAccount()
    if (gated && backTo !== undefined) navigation.dispatch(StackActions.pop(state.index - backTo))
  }

  return render(
    <>
      <Frame testID="screens" aria-hidden={!!surface} style={[StyleSheet.absoluteFill, CLIPPED]}>
        {/* The services refuse a closed account everything that its screens would ask. */}
        {!closedAs(currentAccount?.status) && (
          <NativeStackView
            {...rest}
            state={state}
            navigation={navigation}
            descriptors={seen}
            describe={describe}
          />
        )}
      </Frame>
      {surface && (
        <SurfaceInFront
          surface={surface}
          wanted={gated ? shown.name : undefined}
          onClose={canClose ? close : undefined}
        />
      )}
    </>,
  )
}

interface SurfaceProps {
  surface: Surface
  /** The screen that needs an account. */
  wanted?: string
  onClose?: () => void
}

/**
 * The stacks of the other tabs stand behind the one in front, and need no surface. Whether it is in front is asked
 * here: no stack is drawn as the tabs change.
 */
function SurfaceInFront({surface, wanted, onClose}: SurfaceProps) {
  const isInFront = useIsFocused()
  if (!isInFront) return null
  return (
    <View style={StyleSheet.absoluteFill}>
      {/* It stands before the forms, which listen after it and are asked first. */}
      {surface === 'logged-out' && <Back onPress={onClose ?? leaveApp} />}
      <Suspense>
        {surface === 'logged-out' && <LoggedOut wanted={wanted} onClose={onClose} />}
        {surface === 'takendown' && <Takendown />}
        {surface === 'deactivated' && <Deactivated />}
        {surface === 'signup-queued' && <SignupQueued />}
        {surface === 'onboarding' && <Onboarding />}
      </Suspense>
    </View>
  )
}

/** The gated screens below are nothing to go back to. */
function Back({onPress}: {onPress: () => void}) {
  useBackButton(onPress)
  return null
}

interface GatedStack extends NavigatorTypeBagBase {
  ParamList: ParamListBase
  NavigatorID: undefined
  State: StackNavigationState<ParamListBase>
  ScreenOptions: GatedOptions
  EventMap: NativeStackNavigationEventMap
  NavigationList: {[name: string]: NativeStackNavigationProp<ParamListBase>}
  Navigator: typeof NativeStackNavigator
}

/** Each call makes a stack of its own. */
export const createNativeStackNavigatorWithAuth = (): TypedNavigator<GatedStack> =>
  createNavigatorFactory(NativeStackNavigator)()

export type GatedStackNavigator = ReturnType<typeof createNativeStackNavigatorWithAuth>
