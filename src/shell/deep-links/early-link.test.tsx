import {createBottomTabNavigator} from '@react-navigation/bottom-tabs'
import {NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {render, screen, waitFor} from '@testing-library/react'
import {expect, test} from 'vitest'
import {Text} from '@/components/Text/Text'
import {preview} from '@/platform/preview'
import {navigationRef} from '@/state/shell/navigation/ref'
import {emailToConfirm} from '../account/intents/email-to-confirm'
import {useIntentLinks} from '../account/intents/links'
import {useDeepLinks} from './follow'

const Tab = createBottomTabNavigator()
const Stack = createNativeStackNavigator()
const Page = () => null
const HomeTab = () => (
  <Stack.Navigator screenOptions={{headerShown: false}}>
    <Stack.Screen name="Today" component={Page} />
    <Stack.Screen name="Profile" component={Page} />
  </Stack.Navigator>
)

function Followers() {
  useDeepLinks()
  useIntentLinks()
  return <Text>{emailToConfirm.useValue()?.code ?? 'no code'}</Text>
}

const App = () => (
  <NavigationContainer ref={navigationRef} documentTitle={{enabled: false}}>
    <Tab.Navigator tabBar={() => null}>
      <Tab.Screen name="HomeTab" component={HomeTab} />
    </Tab.Navigator>
    <Followers />
  </NavigationContainer>
)

test('the last link that was tapped while the app started is followed, and only once', async () => {
  preview.links.set('mirvak://intent/verify-email?code=ABCDE')
  preview.links.set('mirvak://profile/lea')
  const {unmount} = render(<App />)
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.params).toEqual({name: 'lea'}))
  screen.getByText('no code')
  unmount()
  // As a new language does, which builds the screens again.
  render(<App />)
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Today'))
})
