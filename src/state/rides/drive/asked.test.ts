import {expect, test, vi} from 'vitest'
import {write} from '@/state/persisted'

const open = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/islands/open-from-island', () => ({openInFront: () => open('deliver')}))
vi.mock('./open', () => ({openDrivePage: () => open('drive')}))

const {openWorkAsked} = await import('./asked')

test.each([
  ['I want to deliver', 'deliver'],
  ['I want to deliver food with my own scooter', 'deliver'],
  ['je veux devenir livreur', 'deliver'],
  ['How do I become a driver?', 'drive'],
  ['I want to deliver a cake to my mother', undefined],
  ['I bake bread and deliver with my scooter', undefined],
  ['I want to deliver flowers to Salma tomorrow', undefined],
  ['I would like to deliver parcels from Rabat to Fes', undefined],
])('“%s” opens the work: %s', (text, page) => {
  open.mockClear()
  expect(openWorkAsked(text)).toBe(!!page)
  expect(open.mock.calls.flat()).toEqual(page ? [page] : [])
})

test('a seller asks of the own deliveries, and can become a driver', async () => {
  const words = 'How do I deliver with my own van?'
  expect(openWorkAsked(words)).toBe(true)
  await write('sellerOnboarding', {role: 'seller', deferred: false, permanentlyDeferred: false})
  open.mockClear()
  expect(openWorkAsked(words)).toBe(false)
  expect(openWorkAsked('I want to become a driver')).toBe(true)
  expect(openWorkAsked('je veux devenir livreur')).toBe(true)
  expect(open.mock.calls.flat()).toEqual(['drive', 'deliver'])
  await write('sellerOnboarding', undefined)
})
