import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, render} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {Choice} from './BeforeStart'

interface Answer {
  data?: {stream?: {status: string}}
  isFetchedAfterMount: boolean
}

const asked = vi.hoisted(() => ({answer: {isFetchedAfterMount: false} as Answer}))
const page = vi.hoisted(() => ({press: (_: Choice) => {}}))
vi.mock('@/state/live/queries/streams', () => ({
  useActiveStreamQuery: () => asked.answer,
  useStopStreamMutation: () => ({}),
}))
vi.mock('@/state/shell/in-sight', () => ({useWhenCovered() {}}))
vi.mock('@/components/live/Waiting', () => ({Waiting: () => null}))
vi.mock('./Cover', () => ({Cover: () => null}))
vi.mock('./BeforeStart', () => ({
  BeforeStart({onStart}: {onStart: (choice: Choice) => void}) {
    page.press = onStart
    return null
  },
}))

const {Beginning} = await import('./Beginning')

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

test.each([
  ['something runs', {stream: {status: 'live'}}, 0],
  ['nothing runs', {}, 1],
  ['nobody answers', undefined, 1],
])('a press that comes before the answer waits for it: %s', (_, data, begun) => {
  asked.answer = {isFetchedAfterMount: false}
  const onStart = vi.fn()
  const view = () => (
    <I18nProvider i18n={i18n}>
      <Beginning onStart={onStart} onResume={() => {}} onClose={() => {}} />
    </I18nProvider>
  )
  const {rerender} = render(view())
  act(() => page.press({title: 'Bowls', medium: 'video'}))
  expect(onStart).not.toHaveBeenCalled()
  asked.answer = {data, isFetchedAfterMount: true}
  rerender(view())
  expect(onStart).toHaveBeenCalledTimes(begun)
})
