import {type BottomTabNavigatorProps, createBottomTabNavigator} from '@react-navigation/bottom-tabs'
import {useState} from 'react'
import type {RouteName} from '@/state/shell/routes/table'
import {createNativeStackNavigatorWithAuth} from '../account/gated-stack/gated-stack'
import {olderScreens} from './common-screens'
import {useStackProps} from './stack-props'

const Tab = createBottomTabNavigator()

/** A tab's stack, which starts at the first of its own screens. */
function tabStack(...own: RouteName[]) {
  const Stack = createNativeStackNavigatorWithAuth()
  // biome-ignore lint/correctness/noComponentHookFactories: called once a tab, as the module loads
  return function TabStack() {
    const [screens] = useState(() => olderScreens(Stack, own))
    return (
      <Stack.Navigator initialRouteName={own[0]} {...useStackProps()}>
        {screens}
      </Stack.Navigator>
    )
  }
}

const HomeTabNavigator = tabStack('Home', 'Start')
const MessagesTabNavigator = tabStack('Messages')
const AskTabNavigator = tabStack('AskMirvak')
const MarketTabNavigator = tabStack('Market')
const MyProfileTabNavigator = tabStack('MyProfile')

/** Five tabs for a build that is neither the main edition nor the games. */
export const TabsNavigator = ({layout}: Pick<BottomTabNavigatorProps, 'layout'>) => (
  <Tab.Navigator
    initialRouteName="HomeTab"
    backBehavior="initialRoute"
    screenOptions={{headerShown: false}}
    layout={layout}
  >
    <Tab.Screen name="HomeTab" getComponent={() => HomeTabNavigator} />
    <Tab.Screen name="MessagesTab" getComponent={() => MessagesTabNavigator} />
    <Tab.Screen name="AITab" getComponent={() => AskTabNavigator} />
    <Tab.Screen name="MarketTab" getComponent={() => MarketTabNavigator} />
    <Tab.Screen name="MyProfileTab" getComponent={() => MyProfileTabNavigator} />
  </Tab.Navigator>
)
