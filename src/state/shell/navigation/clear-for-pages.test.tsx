import {NavigationContainer, StackActions} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {act, cleanup, render} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {useLayerPlace} from '../layers'
import {useClearForPages} from './clear-for-pages'
import {navigate, navigationRef, push} from './ref'

afterEach(cleanup)

const Stack = createNativeStackNavigator()
const Page = () => null
const leave = vi.fn()

function Island() {
  useClearForPages()
  useLayerPlace({leave})
  return null
}

test.each([
  ['a page that is opened', () => push('Profile', {name: 'lea'}), true],
  ['a page that is in front already', () => navigate('Search'), true],
  [
    'a page that takes the place of one',
    () => navigationRef.dispatch(StackActions.replace('Profile')),
    false,
  ],
  ['the way back', () => navigationRef.goBack(), false],
])('what lies over the screens goes for %s: %s', (_, move, goes) => {
  render(
    <NavigationContainer
      ref={navigationRef}
      documentTitle={{enabled: false}}
      initialState={{routes: [{name: 'Home'}, {name: 'Search'}]}}
    >
      <Stack.Navigator screenOptions={{headerShown: false}}>
        {['Home', 'Search', 'Profile'].map(name => (
          <Stack.Screen key={name} name={name} component={Page} />
        ))}
      </Stack.Navigator>
      <Island />
    </NavigationContainer>,
  )
  leave.mockClear()
  act(move)
  expect(leave.mock.calls.map(([why]) => why)).toEqual(goes ? ['step'] : [])
})
