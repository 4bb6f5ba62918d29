import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import type {Playbook} from '@/lib/business/api/playbooks'
import {
  getBusiness,
  openBusinessCreate,
  openBusinessStatus,
  setBusinessDraft,
} from '@/state/business/business'

const answers = vi.hoisted(() => new Map<string, PromiseWithResolvers<Playbook>>())
vi.mock('@/lib/business/api/playbooks', async original => ({
  ...(await original<object>()),
  getPlaybook: (key: string) => {
    const answer = Promise.withResolvers<Playbook>()
    answers.set(key, answer)
    return answer.promise
  },
}))
const {getFailedPlaybook, loadPlaybook} = await import('./playbook')

const words = {
  apartment: 'Apartment',
  house: 'House',
  privateRoom: 'Room',
  tent: 'Tent',
  familyTent: 'Big tent',
}
const cut = {key: 'cut', title: 'Cut', price: 80, bookingUnit: 'hour'}

beforeEach(() => {
  resetAccountData()
  openBusinessStatus('one')
  openBusinessCreate('services', false)
})

test('of two playbooks the one that was asked for last fills the business', async () => {
  const first = loadPlaybook('salon', words)
  const second = loadPlaybook('spa', words)
  answers.get('salon')!.resolve({key: 'salon', services: [cut]} as never)
  await first
  expect(getBusiness()).toMatchObject({loading: true, draft: {playbook: null, offers: []}})
  answers.get('spa')!.resolve({key: 'spa', services: [{...cut, key: 'steam'}]} as never)
  await second
  expect(getBusiness()).toMatchObject({
    loading: false,
    draft: {playbook: 'spa', offers: [{key: 'steam'}]},
  })
})

test('an answer for another kind of business changes nothing', async () => {
  const late = loadPlaybook('salon', words)
  openBusinessCreate('page', false)
  const before = getBusiness().draft
  answers.get('salon')!.resolve({key: 'salon', services: [cut]} as never)
  await late
  expect(getBusiness().draft).toEqual(before)
  expect(getBusiness().loading).toBe(false)
})

test('a playbook that does not load is remembered, and leaves the answers alone', async () => {
  setBusinessDraft(draft => ({...draft, name: 'Salon Lina'}))
  const loading = loadPlaybook('salon', words)
  answers.get('salon')!.reject(new Error('offline'))
  await loading
  expect(getFailedPlaybook()).toBe('salon')
  expect(getBusiness()).toMatchObject({
    loading: false,
    draft: {name: 'Salon Lina', playbook: 'salon', offers: []},
  })
})
