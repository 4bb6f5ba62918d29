import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, renderHook, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {preview} from '@/platform/preview'
import {hubEntries, pushHubPage} from '@/state/shell/hub/entries'
import {type HubPageContext, useHubPage} from '@/state/shell/hub/page'
import {noteTouch, useCatchesTap} from '@/state/shell/layers'
import {setAskWindowMinimize} from '@/state/shell/spine/minimize'
import {HubStackView} from './HubStackView'

const pages: HubPageContext[] = []
function Page({depth}: {depth: number}) {
  pages[depth] = useHubPage()
  return null
}

const onHistory = vi.fn()
beforeEach(async () => {
  vi.useFakeTimers()
  i18n.loadAndActivate({locale: 'en', messages: {}})
  await resetAccountData()
  onHistory.mockClear()
  preview.haptics.length = 0
  render(
    <I18nProvider i18n={i18n}>
      <HubStackView renderPage={(_, depth) => <Page depth={depth} />} onHistory={onHistory} />
    </I18nProvider>,
  )
})
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

const names = () => hubEntries().map(({route}) => route.name)
const corner = () => fireEvent.click(screen.getByTestId('hubCorner'))
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const open = (name: 'ride' | 'eat' | 'drive') => act(() => pages[0].push({name}))

test('the corner circle follows what has landed, then leads back', async () => {
  open('ride')
  corner()
  expect([onHistory.mock.calls.length, names()]).toEqual([1, ['home', 'ride']])
  await wait(1000)
  corner()
  corner()
  await wait(1000)
  expect(names()).toEqual(['home'])
  corner()
  expect(onHistory).toHaveBeenCalledTimes(2)
})

test('a page can take the circle’s press, and an open ask window comes before it', async () => {
  open('ride')
  await wait(1000)
  const own = vi.fn()
  const small = vi.fn()
  act(() => pages[1].setBackOverride(own))
  corner()
  act(() => setAskWindowMinimize(small))
  noteTouch({nativeEvent: {pageX: 200, pageY: 600}})
  corner()
  // The second of two quick taps would open what was before.
  expect(renderHook(useCatchesTap).result.current).toMatchObject({x: 200, y: 600})
  await wait(1000)
  expect([own, small].map(({mock}) => mock.calls.length)).toEqual([1, 1])
  expect(names()).toEqual(['home', 'ride'])
  act(() => pages[1].back())
  await wait(1000)
  expect(names()).toEqual(['home'])
})

test('the first page has no way back, and a page that comes meanwhile stays', async () => {
  act(() => pages[0].back())
  expect(preview.haptics).toEqual([])
  open('ride')
  await wait(1000)
  act(() => pages[1].back())
  await wait(100)
  act(() => pushHubPage({name: 'eat'}))
  await wait(1000)
  expect(names()).toEqual(['home', 'ride', 'eat'])
})

test('the back button leaves a page that is still on its way in', async () => {
  open('ride')
  await wait(100)
  fireEvent.keyDown(document.body, {key: 'Escape'})
  await wait(1000)
  expect([names(), onHistory.mock.calls.length]).toEqual([['home'], 0])
})
