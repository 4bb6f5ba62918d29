import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, renderHook, screen} from '@testing-library/react'
import type {ReactNode} from 'react'
import {afterEach, beforeAll, expect, test, vi} from 'vitest'
import {updateActiveVideoViewAsync} from './active-video'
import {ListFooter} from './ListFooter'
import {RowBoundary} from './RowBoundary'
import {ScrollProvider} from './ScrollProvider'
import {useListScroll} from './useListScroll'

beforeAll(() => i18n.loadAndActivate({locale: 'en', messages: {}}))
afterEach(cleanup)

const settled = () => new Promise(resolve => setTimeout(resolve, 20))

function scrolling(options: Parameters<typeof useListScroll>[0], outer = {}) {
  const wrapper = ({children}: {children: ReactNode}) => (
    <ScrollProvider {...outer}>{children}</ScrollProvider>
  )
  const {result} = renderHook(() => useListScroll(options), {wrapper})
  const at = (y: number) => ({contentOffset: {x: 0, y}}) as never
  const {onBeginDrag, onScroll, onEndDrag, onMomentumEnd} = result.current
  return {
    begin: (y: number) => onBeginDrag?.(at(y), {}),
    to(...offsets: number[]) {
      for (const y of offsets) onScroll?.(at(y), {})
    },
    end: (y: number) => onEndDrag?.(at(y), {}),
    rest: (y: number) => onMomentumEnd?.(at(y), {}),
  }
}

test('a list tells when it crosses the line below which it is scrolled down', async () => {
  const onScrolledDownChange = vi.fn()
  const list = scrolling({onScrolledDownChange})
  list.to(150, 200, 250, 210, 400, 150, 100)
  await settled()
  expect(onScrolledDownChange.mock.calls).toEqual([[true], [false]])
})

test('a hard pull from the top leaves once; one that began further down never does', async () => {
  const onPullToLeave = vi.fn()
  const list = scrolling({onPullToLeave})
  list.begin(2)
  list.to(-300)
  list.end(-300)
  list.to(-300)
  await settled()
  expect(onPullToLeave).not.toHaveBeenCalled()
  list.begin(0.5)
  list.to(-50, -130, -200, -130, -250)
  await settled()
  expect(onPullToLeave).toHaveBeenCalledOnce()
})

test('the video that plays is chosen anew after a drag and after its momentum', async () => {
  const choose = vi.fn()
  const outer = {
    onBeginDrag: vi.fn(),
    onScroll: vi.fn(),
    onEndDrag: vi.fn(),
    onMomentumEnd: vi.fn(),
  }
  updateActiveVideoViewAsync.fill(choose)
  const list = scrolling({}, outer)
  list.begin(0)
  list.to(10)
  list.end(10)
  list.rest(90)
  await settled()
  expect(choose).toHaveBeenCalledTimes(2)
  for (const handler of Object.values(outer)) expect(handler).toHaveBeenCalledOnce()
})

test.each([
  ['the next page is on its way', {isFetchingNextPage: true, error: 'x'}, 'progressbar'],
  ['a failure counts more than the pages left', {error: 'x', hasNextPage: true}, 'button'],
  ['there is more to come', {hasNextPage: true, showEndMessage: true, endMessageText: 'End'}, ''],
  ['nothing is left to say', {}, ''],
])('a footer when %s', (_, props, role) => {
  const {container} = render(
    <I18nProvider i18n={i18n}>
      <ListFooter {...props} />
    </I18nProvider>,
  )
  if (role) expect(screen.getAllByRole(role)).toHaveLength(1)
  else expect(container.textContent).toBe('')
})

test('a failed page can be loaded again', () => {
  const onRetry = vi.fn()
  render(
    <I18nProvider i18n={i18n}>
      <ListFooter error={new Error('Bad day')} onRetry={onRetry} />
    </I18nProvider>,
  )
  fireEvent.click(screen.getByRole('button'))
  expect(onRetry).toHaveBeenCalledOnce()
})

function Row({item}: {item: string}) {
  if (item === 'bad') throw new TypeError('x is undefined')
  return item
}

test('a row that can not be drawn says so, and draws the next item that takes its place', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const list = (items: string[]) => (
    <I18nProvider i18n={i18n}>
      {items.map((item, i) => (
        <RowBoundary key={i} item={item}>
          <Row item={item} />
        </RowBoundary>
      ))}
    </I18nProvider>
  )
  const {container, rerender} = render(list(['one ', 'bad']))
  expect(container.textContent).toBe('one This can’t be shown.')
  rerender(list(['one ', 'two']))
  expect(container.textContent).toBe('one two')
})
