import 'react-native-gesture-handler'
import {createBottomTabNavigator} from '@react-navigation/bottom-tabs'
import {NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {registerRootComponent} from 'expo'
import {Text} from 'react-native'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import Animated from 'react-native-reanimated'

/** What the app is measured against: the same stack with one line of text. */
const Tab = createBottomTabNavigator()
const Stack = createNativeStackNavigator()
const queryClient = new QueryClient()

const Page = () => (
  <Animated.View testID="page">
    <Text>Hello</Text>
  </Animated.View>
)

const Home = () => (
  <Stack.Navigator>
    <Stack.Screen name="Page" component={Page} />
  </Stack.Navigator>
)

registerRootComponent(() => (
  <GestureHandlerRootView style={{flex: 1}}>
    <QueryClientProvider client={queryClient}>
      <NavigationContainer>
        <Tab.Navigator>
          <Tab.Screen name="Home" component={Home} />
        </Tab.Navigator>
      </NavigationContainer>
    </QueryClientProvider>
  </GestureHandlerRootView>
))
