import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {act, render} from '@testing-library/react'
import {expect, test} from 'vitest'
import {GOALS_RQKEY} from '@/state/live/queries/keys'
import {toasts} from '@/state/shell/toasts'
import {GoalBar} from './GoalBar'

i18n.loadAndActivate({locale: 'en', messages: {}})

const goal = (id: string, completed: boolean) => ({
  id,
  completed,
  title: id,
  currentCoins: 1,
  targetCoins: 9,
})

test('each goal that is reached is told, also an older one', async () => {
  const queryClient = new QueryClient({defaultOptions: {queries: {staleTime: Infinity}}})
  const tell = (...goals: object[]) =>
    act(async () => {
      queryClient.setQueryData(GOALS_RQKEY('live'), goals)
      await new Promise(done => setTimeout(done))
    })
  await tell(goal('lamp', false), goal('tea', false), goal('bread', true))
  render(
    <QueryClientProvider client={queryClient}>
      <I18nProvider i18n={i18n}>
        <GoalBar streamId="live" />
      </I18nProvider>
    </QueryClientProvider>,
  )
  await tell(goal('lamp', false), goal('tea', true), goal('bread', true))
  await tell(goal('lamp', true), goal('tea', true), goal('bread', true))
  const told = toasts.get().map(({view}) => String(view).replace(/[\u2066-\u2069]/g, ''))
  expect(told).toEqual(['Goal reached: tea', 'Goal reached: lamp'])
})
