import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, fireEvent, render, screen} from '@testing-library/react'
import {expect, test} from 'vitest'
import {SafeAreaProvider} from '@/platform/safe-area'
import {closeLayers} from '@/state/shell/layers'
import {showNotice} from '@/state/shell/notices'
import {Notices, useAwaitedNotices} from './notices'

i18n.loadAndActivate({locale: 'en', messages: {}})

function Counted() {
  useAwaitedNotices()
  return null
}

test('what a screen asks as the app starts appears once the sheet is there, also when a link came meanwhile', async () => {
  const {rerender} = render(<Counted />)
  const actions = [{key: 'yes', label: 'Go on'}]
  const answer = showNotice({title: 'You are still live', actions})
  rerender(
    <>
      <Counted />
      <I18nProvider i18n={i18n}>
        <SafeAreaProvider>
          <Notices />
        </SafeAreaProvider>
      </I18nProvider>
    </>,
  )
  act(() => closeLayers('link'))
  fireEvent.click(await screen.findByText('Go on'))
  expect(await answer).toBe('yes')
})
