import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, render, renderHook} from '@testing-library/react'
import {createRef, type Ref} from 'react'
import {type HostInstance, Text, View} from 'react-native'
import {afterEach, beforeEach, describe, expect, test, vi} from 'vitest'
import {useOnce} from '@/base/useOnce'
import {preview} from '@/platform/preview'
import {Provider as A11y} from '@/state/device/a11y'
import {FocusScope} from './FocusScope'
import {TimeElapsed} from './TimeElapsed'

beforeEach(() => {
  vi.useFakeTimers({now: new Date('2026-05-01T12:00:00Z')})
  i18n.loadAndActivate({locale: 'en', messages: {}})
})
afterEach(() => {
  cleanup()
  vi.useRealTimers()
  preview.screenReader.set(false)
})

test('a relative time stays as it is until the minute is over, or somebody wakes the phone', () => {
  const minutes = (_: unknown, since: string) =>
    `${Math.floor((Date.now() - Date.parse(since)) / 60_000)} min`
  const {container} = render(
    <I18nProvider i18n={i18n}>
      <TimeElapsed timestamp="2026-05-01T11:58:00Z" timeToString={minutes}>
        {({timeElapsed}) => <Text>{timeElapsed}</Text>}
      </TimeElapsed>
    </I18nProvider>,
  )
  expect(container.textContent).toBe('2 min')
  act(() => vi.advanceTimersByTime(59_000))
  expect(container.textContent).toBe('2 min')
  act(() => vi.advanceTimersByTime(2_000))
  expect(container.textContent).toBe('3 min')
  act(() => preview.appState.set('background'))
  vi.setSystemTime('2026-05-01T20:58:00Z')
  act(() => preview.appState.set('active'))
  expect(container.textContent).toBe('540 min')
})

test('a button rests after its act, so that a late second tap does not start the next one', async () => {
  const {result} = renderHook(() => useOnce({rests: 600}))
  const done: string[] = []
  const press = (what: string) => act(async () => result.current.once(async () => done.push(what)))
  await press('confirmed')
  vi.advanceTimersByTime(400)
  await press('delivered')
  vi.advanceTimersByTime(400)
  await press('delivered later')
  expect(done).toEqual(['confirmed', 'delivered later'])
})

describe('a page that comes over another one', () => {
  const page = (ref?: Ref<HostInstance>) =>
    render(
      <I18nProvider i18n={i18n}>
        <A11y>
          <FocusScope>
            <View ref={ref} tabIndex={-1} testID="page" />
          </FocusScope>
        </A11y>
      </I18nProvider>,
    )
  test('stands alone for who sees it', () => {
    const {container} = page()
    expect(container.childElementCount).toBe(1)
  })

  test('leads a screen reader in, and stands between two edges that lead back', () => {
    preview.screenReader.set(true)
    const {container, getByTestId} = page()
    expect(container.childElementCount).toBe(3)
    expect(document.activeElement).toBe(document.body)
    act(() => vi.advanceTimersByTime(1000))
    expect(document.activeElement).toBe(getByTestId('page'))
  })

  test('needs the reference of its first child', () => {
    preview.screenReader.set(true)
    vi.spyOn(console, 'error').mockImplementation(() => {})
    expect(() => page(createRef())).toThrow('override the ref')
  })
})
