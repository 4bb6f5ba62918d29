/*
 * Renders StudioScreen and the header hooks in isolation and checks what reaches the page or the
 * setter. The first test draws the same tree with and without the embedded flag and compares the
 * texts found. The second gives the hooks a setter made of mocks, so the order of its calls shows
 * how a title and the tabs' flag are lent and taken back.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, renderHook, screen} from '@testing-library/react'
import {Text} from 'react-native'
import {afterEach, expect, test, vi} from 'vitest'
import {
  HeaderActionsSetterProvider,
  useHideHubTabs,
  useSetHeaderTitle,
} from '@/components/forms/header-actions'
import * as Layout from '@/components/Layout'
import {SafeAreaProvider} from '@/platform/safe-area'
import {EmbeddedStudioProvider, StudioScreen} from './StudioScreen'

afterEach(cleanup)
i18n.loadAndActivate({locale: 'en', messages: {}})

test('inside the studio a screen leaves its own header out', () => {
  const shown = (embedded: boolean) => {
    render(
      <I18nProvider i18n={i18n}>
        <EmbeddedStudioProvider value={embedded}>
          <StudioScreen>
            <Layout.Header.Outer>
              <Layout.Header.TitleText>Products</Layout.Header.TitleText>
            </Layout.Header.Outer>
            <Text>Tea bowl</Text>
          </StudioScreen>
        </EmbeddedStudioProvider>
      </I18nProvider>,
      {wrapper: SafeAreaProvider},
    )
    // A text that is absent yields null and drops out, so the result keeps the order of this list
    // and not that of the page.
    const texts = ['Products', 'Tea bowl'].filter(text => screen.queryByText(text))
    // Without this the second call would still find "Products" from the first render.
    cleanup()
    return texts
  }
  expect(shown(false)).toEqual(['Products', 'Tea bowl'])
  expect(shown(true)).toEqual(['Tea bowl'])
})

test('what a screen lends to the studio’s header goes with it', () => {
  const setter = {
    setTitle: vi.fn(),
    setBackHandler: vi.fn(),
    setHideTabs: vi.fn(),
    setBg: vi.fn(),
    setGuard: vi.fn(),
  }
  const {rerender, unmount} = renderHook(
    ({title}) => {
      useSetHeaderTitle(title)
      useHideHubTabs(true)
    },
    {
      initialProps: {title: 'Orders'},
      wrapper: ({children}) => (
        <HeaderActionsSetterProvider value={setter}>{children}</HeaderActionsSetterProvider>
      ),
    },
  )
  rerender({title: 'Order 12'})
  unmount()
  // A changed title is withdrawn with null before the new one is set, and unmounting withdraws the
  // last one.
  expect(setter.setTitle.mock.calls).toEqual([['Orders'], [null], ['Order 12'], [null]])
  // The flag is the same in both renders, so the rerender adds no call.
  expect(setter.setHideTabs.mock.calls).toEqual([[true], [false]])
  expect(setter.setBg).not.toHaveBeenCalled()
})
