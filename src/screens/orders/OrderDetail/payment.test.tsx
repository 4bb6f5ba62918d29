import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test} from 'vitest'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {Payment} from './Payment'

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

const meal = {
  id: 'm',
  status: 'out_for_delivery',
  paymentMethod: 'cod',
  total: 107,
  currency: 'MAD',
}
const request = {status: 'picked_up', settle: 92}
const courier = {name: 'Anas'}

test.each([
  [
    'the kitchen',
    false,
    {courier, dispatch: {request}},
    /Anas.* collects it\. MAD.92 of it is yours/,
  ],
  ['the buyer', true, {courier, dispatch: {request}}, /Not paid yet/],
  [
    'before the courier has it',
    false,
    {dispatch: {request: {...request, status: 'assigned'}}},
    /Not paid yet/,
  ],
  [
    'a backend that tells no sum',
    false,
    {courier, dispatch: {status: 'picked_up'}},
    /Not paid yet/,
  ],
])('who has the cash of a meal: %s', (_, isBuyer, told, words) => {
  render(
    <QueryClientProvider client={new QueryClient()}>
      <I18nProvider i18n={i18n}>
        <Payment order={{...meal, ...told} as unknown as CommerceOrder} isBuyer={isBuyer} />
      </I18nProvider>
    </QueryClientProvider>,
  )
  expect(screen.getByText(words)).toBeTruthy()
})
