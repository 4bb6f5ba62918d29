import {NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {act, cleanup, render} from '@testing-library/react'
import {afterEach, expect, test} from 'vitest'
import {createStore} from '@/base/store'
import {useIsInSight} from './in-sight'
import {LayerProvider, useLayerPlace} from './layers'
import {navigate, navigationRef} from './navigation/ref'

afterEach(cleanup)

const Stack = createNativeStackNavigator()
const seen: Record<string, boolean> = {}
const Recorder = ({name}: {name: string}) => {
  seen[name] = useIsInSight()
  return null
}
const Chat = () => <Recorder name="chat" />
const Other = () => null

const isIslandOpen = createStore(false)
function Island() {
  const isOpen = isIslandOpen.useValue()
  const {place} = useLayerPlace({isOpen, leave() {}})
  return (
    <LayerProvider value={place}>
      <Recorder name="island" />
    </LayerProvider>
  )
}

test('nothing hears under another screen, nor under a layer; what stands in the layer does', () => {
  render(
    <NavigationContainer ref={navigationRef} documentTitle={{enabled: false}}>
      <Stack.Navigator screenOptions={{headerShown: false}}>
        <Stack.Screen name="Home" component={Chat} />
        <Stack.Screen name="Search" component={Other} />
      </Stack.Navigator>
      <Island />
    </NavigationContainer>,
  )
  expect(seen.chat).toBe(true)
  act(() => navigate('Search'))
  expect(seen.chat).toBe(false)
  act(() => navigationRef.goBack())
  expect(seen.chat).toBe(true)
  act(() => isIslandOpen.set(true))
  expect(seen).toEqual({chat: false, island: true})
  act(() => isIslandOpen.set(false))
  expect(seen.chat).toBe(true)
})
