/*
 * Puts up a small app: a gesture root, a query client and a navigation container around two tabs,
 * the first of which holds a stack of two pages. A press on the first page changes its own state
 * or opens the other page over it, and its field takes text. Test IDs mark what can be pressed and
 * what then appears.
 */
import 'react-native-gesture-handler'
import {createBottomTabNavigator} from '@react-navigation/bottom-tabs'
import {NavigationContainer, useNavigation} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {registerRootComponent} from 'expo'
import {useState} from 'react'
import {Pressable, Text, TextInput} from 'react-native'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import Animated from 'react-native-reanimated'

/** What the app is measured against: the same stack with a line of text, a button and a field. */
const Tab = createBottomTabNavigator()
const Stack = createNativeStackNavigator()
/**
 * Made once, outside the components: a client made while rendering would start each time with an
 * empty cache.
 */
const queryClient = new QueryClient()

function Page() {
  // The name passed to `navigate` is a plain string here, so it must match that of a
  // `Stack.Screen` by hand.
  const {navigate} = useNavigation<{navigate: (to: string) => void}>()
  const [isOn, setIsOn] = useState(false)
  // The field is controlled, so each change of its text renders the whole page again.
  const [text, setText] = useState('')
  return (
    <Animated.View testID="page">
      <Text>Hello</Text>
      <Pressable testID="button" onPress={() => setIsOn(!isOn)}>
        <Text>{isOn ? 'On' : 'Off'}</Text>
      </Pressable>
      <Pressable testID="open" onPress={() => navigate('Other')}>
        <Text>Open</Text>
      </Pressable>
      <TextInput testID="field" value={text} onChangeText={setText} />
    </Animated.View>
  )
}

/**
 * Used both in the stack and as the second tab, so this test ID can be in the tree twice once both
 * have been opened.
 */
const Other = () => <Text testID="other">Hello again</Text>

const Home = () => (
  <Stack.Navigator>
    <Stack.Screen name="Page" component={Page} />
    <Stack.Screen name="Other" component={Other} />
  </Stack.Navigator>
)

registerRootComponent(() => (
  <GestureHandlerRootView style={{flex: 1}}>
    <QueryClientProvider client={queryClient}>
      <NavigationContainer>
        <Tab.Navigator>
          <Tab.Screen name="Home" component={Home} options={{tabBarButtonTestID: 'homeTab'}} />
          <Tab.Screen name="Next" component={Other} options={{tabBarButtonTestID: 'nextTab'}} />
        </Tab.Navigator>
      </NavigationContainer>
    </QueryClientProvider>
  </GestureHandlerRootView>
))
