import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, renderHook, screen} from '@testing-library/react'
import type {ReactNode} from 'react'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {afterEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {preview} from '@/platform/preview'
import {SafeAreaProvider} from '@/platform/safe-area'
import {useLayerPlace} from '@/state/shell/layers'
import * as Toast from '.'
import {useOpensLate} from './useOpensLate'

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(() => {
  cleanup()
  preview.appState.set('active')
})

const Phone = ({children}: {children: ReactNode}) => (
  <I18nProvider i18n={i18n}>
    <GestureHandlerRootView>
      <SafeAreaProvider>
        {children}
        <Toast.ToastOutlet />
      </SafeAreaProvider>
    </GestureHandlerRootView>
  </I18nProvider>
)

const leave = vi.fn()
const Island = () => {
  useLayerPlace({leave})
  return null
}

/** Something is ready, while this is so. */
async function comes(meanwhile: () => void, {isCovered = false} = {}) {
  const open = vi.fn()
  const {result} = renderHook(useOpensLate, {
    wrapper: ({children}) => (
      <Phone>
        {isCovered && <Island />}
        {children}
      </Phone>
    ),
  })
  meanwhile()
  await act(async () => void result.current(open, 'Your video is ready'))
  return open
}
const told = () => screen.queryByText('Your video is ready') !== null

test('what was waited for opens while its page is in sight', async () => {
  expect(await comes(() => {})).toHaveBeenCalledOnce()
  expect(told()).toBe(false)
})

test('under something else it is told, and opens from there in front of it', async () => {
  const open = await comes(() => {}, {isCovered: true})
  expect(open).not.toHaveBeenCalled()
  fireEvent.click(screen.getByText('Open'))
  expect(leave).toHaveBeenCalledExactlyOnceWith('step', undefined)
  expect(open).toHaveBeenCalledOnce()
})

test('in a pocket it waits for the next look, and opens for nobody else', async () => {
  const open = await comes(() => preview.appState.set('background'))
  expect(open).not.toHaveBeenCalled()
  await act(async () => preview.appState.set('active'))
  expect(open).toHaveBeenCalledOnce()

  const others = await comes(() => void resetAccountData({left: 'did:plc:a', entered: 'did:plc:b'}))
  expect([others.mock.calls.length, told()]).toEqual([0, false])
})
