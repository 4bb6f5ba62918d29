import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {act, cleanup, renderHook} from '@testing-library/react'
import type {ReactNode} from 'react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {useTypedSearch} from '@/state/actions/sentence/typed'
import {
  editSlot,
  finishAction,
  getAction,
  hasTabAction,
  setSlots,
} from '@/state/home/explore/action'
import {setExploreTab} from '@/state/home/explore/tab'
import {DO, EAT, STAYS} from '@/state/home/explore/tabs'
import {getSpineSearch, setSpineSearch} from '@/state/search/search'
import {getStage, setStage, setTabTalk} from '@/state/shell/spine/stage'
import {useReturnIsTheTabs} from './useReturnIsTheTabs'
import {useTabSentence} from './useTabSentence'

const wrapper = ({children}: {children: ReactNode}) => (
  <I18nProvider i18n={i18n}>
    <QueryClientProvider client={new QueryClient()}>{children}</QueryClientProvider>
  </I18nProvider>
)

beforeEach(() => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  resetAccountData()
  setStage({here: true})
})
afterEach(cleanup)

async function head(tab: string, seed = {}) {
  act(() => setExploreTab(tab))
  const view = renderHook(
    () => {
      const action = useTabSentence(tab, seed)
      useReturnIsTheTabs(tab)
      return {action, typed: useTypedSearch()}
    },
    {wrapper},
  )
  await vi.waitFor(() => expect(view.result.current.action).toBeDefined())
  return view
}
const send = (submitted: string) =>
  act(() => setSpineSearch({open: true, inline: true, query: submitted, submitted}))

test('a sentence that nobody sees waits, and hears nothing', async () => {
  const {result} = await head(DO)
  act(() => setSlots({span: {value: 'tomorrow', weak: false}}))
  act(() => setStage({here: false}))
  expect([getAction(), hasTabAction(DO)]).toEqual([undefined, true])
  expect(result.current.action?.slots.span?.value).toBe('tomorrow')
  send('climbing')
  act(() => setStage({here: true}))
  expect(getAction()?.slots).toMatchObject({span: {value: 'tomorrow'}, what: {value: 'do:all'}})
})

test('what is sent fills the word that is open, else says what to do', async () => {
  await head(DO)
  act(() => editSlot('where'))
  expect(getStage().tabTalk).toBe(true)
  send(' Rabat ')
  expect(getAction()).toMatchObject({
    editing: null,
    slots: {where: {value: {name: 'Rabat', city: 'Rabat'}, weak: false}},
  })
  expect(getSpineSearch().query).toBe('')
  send('climbing')
  expect(getAction()?.slots.what?.value).toBe('climbing')
})

test('on a topic the words go on looking through the grid, as soon as there are two letters', async () => {
  const {result} = await head('art', {what: {value: 'art', weak: false}})
  act(() => setSpineSearch({open: true, inline: true, query: 'cat'}))
  await new Promise(resolve => setTimeout(resolve, 300))
  expect(result.current.typed).toBe('')
  act(() => setTabTalk(true))
  await vi.waitFor(() => expect(result.current.typed).toBe('cat'))
  send('cat')
  expect(getSpineSearch()).toMatchObject({query: 'cat', submitted: ''})
  // The assistant has the stage: the words are its.
  act(() => setStage({hold: 'ask'}))
  await vi.waitFor(() => expect(result.current.typed).toBe(''))
  send('climbing')
  expect(getSpineSearch().submitted).toBe('climbing')
})

test('on the meal’s tab an hour is read, and other words are what the open word asks for', async () => {
  await head(EAT)
  act(() => setTabTalk(true))
  send('at 8pm')
  expect(getAction()?.slots.at?.value.iso).toBeTruthy()
  act(() => editSlot('what'))
  send('couscous')
  expect(getAction()).toMatchObject({editing: null, slots: {what: {value: 'couscous'}}})
})

test('what has come true stands until its tab is left; then a new sentence begins', async () => {
  const {result} = await head(STAYS)
  act(() => finishAction({id: '1', label: 'Yours'}))
  act(() => setStage({here: false}))
  act(() => setStage({here: true}))
  expect(getAction()?.done?.label).toBe('Yours')
  act(() => setExploreTab(EAT))
  act(() => setExploreTab(STAYS))
  await vi.waitFor(() => expect(getAction()?.key).toBe('stay'))
  expect(result.current.action?.done).toBeUndefined()
})
