import {afterEach, expect, test, vi} from 'vitest'
import {chosenPayment, isDigitalPurchaseBlocked, payWaysOf} from './payment'

const env = vi.hoisted(() => ({IS_IOS: false}))
vi.mock('@/env', async load => {
  const real = await load<object>()
  return Object.create(real, {IS_IOS: {get: () => env.IS_IOS, enumerable: true}})
})
afterEach(() => {
  env.IS_IOS = false
})

test('cash comes first, where the shop takes it and there is something to bring', () => {
  const waysOf = (deliveryMethod: 'shipping' | 'digital', codEnabled?: boolean) =>
    payWaysOf({deliveryMethod}, codEnabled === undefined ? undefined : {codEnabled})
  expect(chosenPayment(waysOf('shipping'))).toBe('cod')
  expect(chosenPayment(waysOf('shipping', false))).toBeUndefined()
  expect(chosenPayment(waysOf('digital', true))).toBeUndefined()
  const both = {cod: true, card: true}
  expect([chosenPayment(both), chosenPayment(both, 'stripe')]).toEqual(['cod', 'stripe'])
  expect(chosenPayment({cod: false, card: true}, 'cod')).toBe('stripe')
})

test('only where the phone sells all digital things itself, the app does not', () => {
  expect(isDigitalPurchaseBlocked('digital')).toBe(false)
  env.IS_IOS = true
  expect([isDigitalPurchaseBlocked('digital'), isDigitalPurchaseBlocked('pickup')]).toEqual([
    true,
    false,
  ])
})
