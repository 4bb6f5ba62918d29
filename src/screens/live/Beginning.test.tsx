import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, render} from '@testing-library/react'
import type {ComponentProps} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import type {BeforeStart, Choice} from './BeforeStart'

interface Answer {
  data?: {stream?: {status: string}}
  isFetchedAfterMount: boolean
  isFetching?: boolean
  refetch?: () => void
}

const asked = vi.hoisted(() => ({answer: {isFetchedAfterMount: false} as Answer, isEnded: false}))
const page = vi.hoisted(() => ({}) as ComponentProps<typeof BeforeStart>)
vi.mock('@/state/live/queries/streams', () => ({
  useActiveStreamQuery: () => asked.answer,
  useStopStreamMutation: () => ({isSuccess: asked.isEnded}),
}))
vi.mock('@/state/shell/in-sight', () => ({useWhenCovered() {}}))
vi.mock('@/components/live/Waiting', () => ({Waiting: () => null}))
vi.mock('./Cover', () => ({Cover: () => null}))
vi.mock('./BeforeStart', () => ({
  BeforeStart(props: typeof page) {
    Object.assign(page, props)
    return null
  },
}))

const {Beginning} = await import('./Beginning')

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

const bowls: Choice = {title: 'Bowls', medium: 'talk'}
const viewOf = (onStart = vi.fn()) => (
  <I18nProvider i18n={i18n}>
    <Beginning onStart={onStart} onResume={() => {}} onClose={() => {}} />
  </I18nProvider>
)

test.each([
  ['something runs', {stream: {status: 'live'}}, 0],
  ['nothing runs', {}, 1],
  ['nobody answers', undefined, 1],
])('a press that comes before the answer waits for it: %s', (_, data, begun) => {
  asked.answer = {isFetchedAfterMount: false}
  const onStart = vi.fn()
  const {rerender} = render(viewOf(onStart))
  act(() => page.onStart(bowls))
  expect(onStart).not.toHaveBeenCalled()
  asked.answer = {data, isFetchedAfterMount: true}
  rerender(viewOf(onStart))
  expect(onStart).toHaveBeenCalledTimes(begun)
})

test('on a page that has stood open, a press asks once more what runs elsewhere', () => {
  const refetch = () => {
    asked.answer = {...asked.answer, isFetching: true}
  }
  asked.answer = {data: {}, isFetchedAfterMount: true, refetch}
  const onStart = vi.fn()
  const {rerender} = render(viewOf(onStart))
  act(() => page.onStart(bowls))
  expect(onStart).not.toHaveBeenCalled()
  asked.answer = {data: {stream: {status: 'live'}}, isFetchedAfterMount: true}
  rerender(viewOf(onStart))
  expect(onStart).not.toHaveBeenCalled()
})

test('what was written and chosen is still there once the live that ran has ended', () => {
  asked.answer = {isFetchedAfterMount: false}
  const {rerender} = render(viewOf())
  act(() => page.written.change(bowls))
  asked.answer = {data: {stream: {status: 'live'}}, isFetchedAfterMount: true}
  rerender(viewOf())
  asked.isEnded = true
  rerender(viewOf())
  expect(page.written.form).toEqual(bowls)
})
