import {act, cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {Text as PlainText} from '@/components/Text/Text'
import {preview} from '@/platform/preview'
import {SafeAreaProvider} from '@/platform/safe-area'
import {Provider as A11yProvider} from '@/state/device/a11y'
import * as Toast from '.'
import {convertLegacyToastType} from './legacy'

const outlet = () =>
  render(
    <A11yProvider>
      <GestureHandlerRootView>
        <SafeAreaProvider>
          <Toast.ToastOutlet />
        </SafeAreaProvider>
      </GestureHandlerRootView>
    </A11yProvider>,
  )
const show = (...args: Parameters<typeof Toast.show>) => act(() => Toast.show(...args))
const gone = (text: string) => waitFor(() => expect(screen.queryByText(text)).toBeNull())

beforeEach(() => void outlet())
afterEach(() => {
  cleanup()
  preview.appState.set('active')
  preview.screenReader.set(false)
})

test('toasts live side by side, each for its own time', async () => {
  show('Soon gone', {duration: 0})
  show('Stays', {id: 'mine', duration: 60000})
  show('Stays', {id: 'mine', duration: 60000})
  await gone('Soon gone')
  expect(screen.getAllByText('Stays')).toHaveLength(2)
})

test('who comes to the phone next gets none of the last one’s', () => {
  show('Your post did not go out', {duration: 60000})
  act(() => void resetAccountData({left: 'did:plc:amina', entered: 'did:plc:zineb'}))
  expect(screen.queryByText('Your post did not go out')).toBeNull()
})

test('a toast’s time stands still while the app is hidden', async () => {
  show('Wait for me', {duration: 60})
  act(() => preview.appState.set('background'))
  await act(() => new Promise(resolve => setTimeout(resolve, 500)))
  expect(screen.getByText('Wait for me')).toBeTruthy()
  act(() => preview.appState.set('active'))
  await gone('Wait for me')
})

test('a button waits for whoever gets to it with a screen reader', async () => {
  act(() => preview.screenReader.set(true))
  show('Words alone', {duration: 60})
  show(<PlainText>To the basket</PlainText>, {duration: 60})
  await gone('Words alone')
  expect(screen.getByText('To the basket')).toBeTruthy()
})

test('a caller that keeps an id takes exactly its own view away', async () => {
  act(() => {
    Toast.api.custom(<PlainText>Table 7</PlainText>, {id: 'table-7', position: 'top-center'})
    Toast.api.custom(<PlainText>Table 8</PlainText>, {id: 'table-8'})
    Toast.api.dismiss('table-7')
  })
  await gone('Table 7')
  expect(screen.getByText('Table 8')).toBeTruthy()
})

test('an id that is shown anew gets a fresh toast with its whole time', async () => {
  const banner = (words: string, duration?: number) =>
    act(() => Toast.api.custom(<PlainText>{words}</PlainText>, {id: 'turn', duration}))
  banner('Your turn')
  act(() => Toast.api.dismiss('turn'))
  banner('Your turn again')
  await act(() => new Promise(resolve => setTimeout(resolve, 400)))
  expect(screen.queryByText('Your turn')).toBeNull()
  expect(screen.getByText('Your turn again')).toBeTruthy()
  banner('Last call', 60)
  await gone('Last call')
})

test('an action does its work and lets the toast go', async () => {
  const undo = vi.fn()
  show(
    <Toast.Outer>
      <Toast.Text>Removed</Toast.Text>
      <Toast.Action label="Undo the removal" onPress={undo}>
        Undo
      </Toast.Action>
    </Toast.Outer>,
  )
  fireEvent.click(screen.getByRole('button', {name: 'Undo the removal'}))
  expect(undo).toHaveBeenCalledOnce()
  await gone('Removed')
})

test('only a text or a view can be shown', () => {
  expect(() => Toast.show(7 as never)).toThrow(/text or a view element.*number/)
})

test.each([
  ['xmark', 'error'],
  ['circle-exclamation', 'warning'],
  ['clipboard-check', 'success'],
  ['info', 'info'],
  ['constructor', 'default'],
])('the older name %s means %s', (name, type) => {
  expect(convertLegacyToastType(name)).toBe(type)
})
