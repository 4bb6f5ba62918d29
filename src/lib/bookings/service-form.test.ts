import {expect, test} from 'vitest'
import {toCamel} from '@/lib/bookings/api/services/record'
import {
  archetypeInput,
  canBePublished,
  formOfService,
  type ServiceForm,
  type ServiceProblem,
  serviceInput,
  serviceProblems,
} from './service-form'

const serviceWith = (more: object = {}) =>
  toCamel({id: 's', seller_did: 'did:plc:me', title: 'Wheel', price: 350, currency: 'MAD', ...more})
const saved = (service: ReturnType<typeof serviceWith>, changes: Partial<ServiceForm> = {}) => {
  const form = {...formOfService(service), ...changes}
  return {...serviceInput(form, service, 'active'), ...archetypeInput(form)}
}

test('what nobody touched is saved as it was', () => {
  const never = serviceWith({
    price: 100.01,
    cancellation_window_hours: 0,
    duration_minutes: 50,
    status: 'active',
  })
  expect(formOfService(never)).toMatchObject({isCustomDuration: true, price: '90.01'})
  const input = saved(never)
  expect(input).toMatchObject({price: 100.01, durationMinutes: 50, confirmationMode: 'auto'})
  expect(input).not.toHaveProperty('cancellationWindowHours')
  expect(input).not.toHaveProperty('images')
  expect(input).not.toHaveProperty('status')
  expect(formOfService(serviceWith({price: 0})).price).toBe('')
})

test('what is typed is read as it was meant', () => {
  const service = serviceWith({images: ['a'], cancellation_window_hours: 12})
  const cases: [typed: Partial<ServiceForm>, sent: object][] = [
    [{price: '١٬٢٥٠'}, {price: 1389}],
    [{cancellationWindowHours: '0'}, {cancellationWindowHours: 24}],
    [
      {bufferBeforeMinutes: '', bufferAfterMinutes: '15'},
      {bufferBeforeMinutes: 0, bufferAfterMinutes: 15},
    ],
    [{capacity: '0'}, {capacity: 1}],
    [{images: []}, {images: []}],
    [
      {description: '  ', metaTitle: ' A '},
      {description: null, metaTitle: 'A'},
    ],
    [
      {paymentMode: 'deposit', depositValue: '12,5'},
      {depositType: 'percent', depositValue: 12.5},
    ],
    [
      {paymentMode: 'full', depositValue: '30'},
      {depositType: null, depositValue: null},
    ],
    [{serviceMode: 'at_customer', serviceAreaKm: 25}, {serviceAreaKm: 25}],
    [{serviceMode: 'phone', serviceAreaKm: 25}, {serviceAreaKm: null}],
    [
      {price: '', quotesEnabled: true},
      {price: 0, quotesEnabled: true},
    ],
    [{paymentMode: 'card_hold', noShowFee: '59,5'}, {noShowFeeCents: 5950}],
    [{paymentMode: 'on_arrival', price: '0'}, {price: 0}],
  ]
  for (const [typed, sent] of cases) expect(saved(service, typed)).toMatchObject(sent)
})

test('what is missing keeps it from being saved', () => {
  const service = serviceWith()
  const problems = (changes: Partial<ServiceForm>) =>
    serviceProblems({...formOfService(service), ...changes}, service)
  expect(problems({})).toEqual([])
  expect(problems({title: ' ', durationMinutes: 'long', price: ''})).toEqual([
    'title',
    'duration',
    'price',
  ])
  expect(problems({price: '', quotesEnabled: true})).toEqual([])
  expect(problems({price: 'cheap', quotesEnabled: true})).toEqual(['price'])
  expect(problems({paymentMode: 'card_hold', noShowFee: '0'})).toEqual(['noShowFee'])
  expect(saved(service, {paymentMode: 'deposit', noShowFee: '60'})).not.toHaveProperty(
    'noShowFeeCents',
  )
  const deposit = {paymentMode: 'deposit'} as const
  expect(problems({...deposit, depositValue: '101'})).toEqual(['deposit'])
  expect(problems({...deposit, depositType: 'fixed', depositValue: '350'})).toEqual([])
  expect(problems({...deposit, depositType: 'fixed', depositValue: '351'})).toEqual(['deposit'])
})

test('a table can be booked for nothing, and a price that nobody has named is none', () => {
  const onArrival = {payment_mode: 'on_arrival'}
  const cases: [service: object, changes: Partial<ServiceForm>, ServiceProblem[]][] = [
    [{price: null, ...onArrival}, {}, ['price']],
    [{price: null, ...onArrival}, {price: '0'}, []],
    [{price: null, ...onArrival}, {price: 'free'}, ['price']],
    [{price: null, ...onArrival}, {price: '0', paymentMode: 'full'}, ['price']],
    [{price: 0, ...onArrival}, {}, []],
    [{price: 0, ...onArrival}, {paymentMode: 'full'}, ['price']],
    [{price: 0, ...onArrival, quotes_enabled: true}, {quotesEnabled: false}, ['price']],
  ]
  for (const [more, changes, problems] of cases) {
    const service = serviceWith(more)
    const form = {...formOfService(service), ...changes}
    expect(serviceProblems(form, service), JSON.stringify([more, changes])).toEqual(problems)
  }
  expect([0, null].map(price => canBePublished(serviceWith({price, ...onArrival})))).toEqual([
    true,
    false,
  ])
})
