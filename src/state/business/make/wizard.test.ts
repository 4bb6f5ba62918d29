import {beforeEach, expect, test, vi} from 'vitest'
import type {Playbook} from '@/lib/business/api/playbooks'
import {stepsFor} from '@/lib/business/draft/draft'
import {inTown, offeredStreet, typedStreet} from '@/screens/business/NewProject/place'
import {keptDraft} from '@/state/business/drafts/kept'
import {kindSeed} from '@/state/business/open'
import {currentAccount} from '@/state/session/current-account'
import {account} from '@/storage'
import {createWizard, progressOf, stepOf} from './wizard'

const ME = 'did:plc:zineb'
const words = {apartment: 'Flat', house: '', privateRoom: '', tent: '', familyTent: ''}

/** Playbooks that were asked for and are still on their way. */
const asked = vi.hoisted(() => [] as {key: string; come: (playbook?: Playbook) => void}[])
vi.mock('@/lib/business/api/playbooks', () => ({
  getPlaybook: (key: string) =>
    new Promise((resolve, reject) => {
      asked.push({
        key,
        come: playbook => (playbook ? resolve(playbook) : reject(new Error('away'))),
      })
    }),
}))

const STAY = {
  defaultCurrency: 'MAD',
  services: [{key: 'standard-room', title: 'Standard', bookingUnit: 'night', price: 300}],
}
const SALON = {services: [{key: 'cut', title: 'Cut', price: 80}]}

beforeEach(() => {
  account.removeAll()
  asked.length = 0
  currentAccount.set({did: ME} as never)
})

const open = (kind?: string) => {
  const wizard = createWizard(ME, words, kindSeed(kind))
  const come = async (at: number, playbook?: Playbook) => {
    asked[at].come(playbook)
    await Promise.resolve().then(() => new Promise(resolve => setTimeout(resolve)))
  }
  return {wizard, come, state: wizard.now.get, draft: () => wizard.now.get().draft}
}

test('a playbook that comes late changes nothing of another kind', async () => {
  const {wizard, come, state, draft} = open()
  wizard.pickKind('stay')
  expect(state()).toMatchObject({at: 1, loading: true})
  wizard.pickKind('page')
  expect(state().loading).toBe(false)
  const before = draft()
  await come(0, STAY)
  expect([draft(), state().loading]).toEqual([before, false])

  wizard.pickKind('services')
  wizard.pickPlaybook('spa')
  await come(1, SALON)
  expect([draft().offers, state().loading]).toEqual([[], true])
  await come(2)
  expect(state()).toMatchObject({loading: false, failed: 'spa', draft: {playbook: 'spa'}})
  wizard.reload()
  await come(3, SALON)
  expect(state()).toMatchObject({failed: null, draft: {playbook: 'spa', offers: [{key: 'cut'}]}})
  wizard.pickKind('services')
  expect([asked.length, draft().offers.length]).toEqual([4, 1])
})

test('what was answered is there again, at its question', async () => {
  const first = open('stay')
  expect(stepOf(first.state())).toBe('type')
  expect(keptDraft()).toBeNull()
  await first.come(0, STAY)
  first.wizard.pickPlaceKind('apartment')
  first.wizard.next()
  first.wizard.answer(draft => ({...draft, name: 'Dar Zineb'}))
  first.wizard.next()
  first.wizard.next()
  first.wizard.leave()

  const second = open('stay')
  expect(stepOf(second.state())).toBe('place')
  expect(second.draft()).toEqual(first.draft())
  expect(second.draft().rooms).toMatchObject([{title: 'Flat', guests: 4, take: 480}])
  expect(asked).toHaveLength(1)
  second.wizard.resume({at: 0, step: 40, draft: second.draft()})
  expect(stepOf(second.state())).toBe('review')
})

test('two reports of one field in one go are both kept', () => {
  const {wizard, draft} = open('shop')
  wizard.answer(old => ({...old, name: 'Bowls'}))
  wizard.answer(old => ({...old, name: `${old.name} and jugs`}))
  expect([draft().name, keptDraft('shop')?.draft.name]).toEqual([
    'Bowls and jugs',
    'Bowls and jugs',
  ])
})

test('a street outlives the correction of its town', () => {
  const fes = {city: 'Fes', country: 'MA', lat: 34, lng: -5, sure: true}
  const emptied = inTown()(typedStreet('3 Derb')(inTown(fes)(null)))
  expect(emptied).toEqual({city: '', country: 'MA', address: '3 Derb', sure: false})
  expect(inTown(fes)(emptied)).toEqual({...fes, address: '3 Derb'})
  expect(inTown()(inTown(fes)(null))).toBeNull()
  // One that came with the town goes with it.
  const offered = offeredStreet('3 Derb')(inTown(fes)(null))
  expect(inTown()(offered)).toBeNull()
  const rabat = {...fes, city: 'Rabat'}
  expect(offeredStreet('5 Souika')(inTown(rabat)(offered))).toMatchObject({address: '5 Souika'})
  const typed = typedStreet('3 Derb')(inTown(fes)(null))
  expect(offeredStreet('5 Souika', true)(typed)).toBe(typed)
  expect(offeredStreet('5 Souika')(typed)).toMatchObject({address: '5 Souika'})
})

test('from a changed answer the last page comes next, unless something is open before it', async () => {
  const {wizard, come, state} = open('stay')
  await come(0, STAY)
  const place = {city: 'Fez', address: '', country: 'MA', sure: true}
  wizard.answer(old => ({...old, placeKind: 'riad', name: 'Dar Zineb', place}))
  const steps = stepsFor('stay')
  const goTo = (step: (typeof steps)[number]) => wizard.goTo(steps.indexOf(step), true)
  goTo('name')
  wizard.next()
  expect(stepOf(state())).toBe('review')
  goTo('name')
  wizard.answer(old => ({...old, rooms: []}))
  wizard.next()
  expect(stepOf(state())).toBe('rooms')
  wizard.next()
  expect(stepOf(state())).toBe('rooms')
  expect([wizard.back(), stepOf(state())]).toEqual([true, 'place'])
  wizard.goTo(0)
  expect(wizard.back()).toBe(false)
})

test.each([
  ['stay', 0, 0, 0],
  ['stay', 2, 0, 2 / 3],
  ['stay', 4, 1, 1 / 3],
  ['page', 3, 2, 0],
  ['shop', 5, 2, 1 / 2],
] as const)('%s, question %i: part %i', (kind, at, part, partDone) => {
  expect(progressOf({draft: kindSeed(kind)!, at})).toEqual({part, partDone})
})
