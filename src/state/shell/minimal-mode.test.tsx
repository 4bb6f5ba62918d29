import {renderHook} from '@testing-library/react'
import {beforeEach, expect, test, vi} from 'vitest'
import {minimalShellMode} from './bar-metrics/shell-layout'
import {useMinimalShell, useSetMinimalShellMode} from './minimal-mode'

vi.mock('@react-navigation/native', () => ({useIsFocused: () => true, useFocusEffect() {}}))
vi.mock('react-native-reanimated', async load => ({
  ...(await load<object>()),
  withTiming: (to: number) => to,
}))

const foot = () => minimalShellMode.footerMode.get()
beforeEach(() => minimalShellMode.footerMode.set(0))

test('a page below brings no bar over one that needs the whole phone', () => {
  const setMinimal = renderHook(useSetMinimalShellMode).result.current
  const product = renderHook(() => useMinimalShell())
  setMinimal(false)
  expect(foot()).toBe(1)
  const checkout = renderHook(() => useMinimalShell())
  product.unmount()
  expect(foot()).toBe(1)
  checkout.unmount()
  expect(foot()).toBe(0)
})
