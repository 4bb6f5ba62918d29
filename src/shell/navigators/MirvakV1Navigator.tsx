import {type BottomTabNavigatorProps, createBottomTabNavigator} from '@react-navigation/bottom-tabs'
import {memo, Suspense} from 'react'
import {useDrawn} from '@/base/useDrawn'
import {late} from '@/components/late'
import {useIsNewcomer} from '@/state/account/logged-out/newcomer'
import {useLoggedOutView} from '@/state/account/logged-out/view'
import {useSession} from '@/state/session'
import {closedAs} from '../account/gated-stack/surface'
import {BottomBar, type BottomBarProps} from '../bottom-bar/BottomBar'
import {
  AskNavigator,
  OrdersNavigator,
  ShopNavigator,
  TodayNavigator,
  YouNavigator,
} from './seat-stacks'
import {NO_HEADER} from './stack-props'

const Tab = createBottomTabNavigator()
const CartStrip = late(() => import('../orders/cart-strip/CartStrip'), 'CartStrip')

/** Screens that come and go within a tab don't draw it anew. */
const Foot = memo(function Foot(props: BottomBarProps) {
  return (
    <>
      <BottomBar {...props} />
      <Suspense>
        <CartStrip />
      </Suspense>
    </>
  )
})

/** The main edition: five seats, each a stack that starts at its seat's first screen. */
export function MirvakV1Navigator({layout}: Pick<BottomTabNavigatorProps, 'layout'>) {
  // Over the sign-in, the queue and a closed account there is no bar: none of its seats would open.
  const drawn = useDrawn()
  const {hasSession, currentAccount} = useSession()
  const {showLoggedOut} = useLoggedOutView()
  const isNewcomer = useIsNewcomer(currentAccount?.did)
  const isClosed = !!closedAs(currentAccount?.status)
  const barless =
    !hasSession || showLoggedOut || isClosed || currentAccount?.signupQueued || isNewcomer
  return (
    <Tab.Navigator
      initialRouteName="HomeTab"
      backBehavior="initialRoute"
      screenOptions={{...NO_HEADER, animation: 'shift'}}
      tabBar={({state, navigation}) =>
        !barless && drawn && <Foot tab={state.routes[state.index]!.name} navigation={navigation} />
      }
      layout={layout}
    >
      <Tab.Screen name="HomeTab" getComponent={() => TodayNavigator} options={{lazy: false}} />
      <Tab.Screen name="MessagesTab" getComponent={() => OrdersNavigator} />
      <Tab.Screen name="AITab" getComponent={() => AskNavigator} />
      <Tab.Screen name="MarketTab" getComponent={() => ShopNavigator} />
      <Tab.Screen name="MyProfileTab" getComponent={() => YouNavigator} />
    </Tab.Navigator>
  )
}
