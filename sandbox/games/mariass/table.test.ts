import {expect, test} from 'vitest'
import {betrayed} from '@/lib/mariass/testing'
import {type Around, MariassTable} from './table'

const AROUND: Around = {
  pace: 0,
  person: did => ({did}),
  isHere: () => false,
  phonesAt: () => [],
  take: () => true,
  give: () => {},
  onOver: () => {},
}

test('who sits down in the middle of a match for chips wins none', async () => {
  const paid: string[] = []
  const end = Promise.withResolvers<void>()
  const around = {
    ...AROUND,
    give: (did: string) => void paid.push(did),
    onOver: () => end.resolve(),
  }
  const table = new MariassTable('TABLE', {target: 51}, {stake: 100}, around)
  table.join('amina')
  table.start()
  // Whoever wins, one of them is on that side.
  for (const late of ['youssef', 'khadija', 'salma']) table.join(late)
  await end.promise
  expect(paid.filter(did => did !== 'amina')).toEqual([])
})

test.each([
  ['the house calls out a wrong card', [], true],
  ['a person’s partner of the house leaves it to them', [0], false],
] as const)('%s', async (_, taken, isCalled) => {
  const state = betrayed()
  // Some seeds let the house miss it.
  for (let seed = 1; seed <= 8; seed++) {
    const said: {events?: readonly {type: string}[]}[] = []
    const step = Promise.withResolvers<void>()
    const say = (message: object) => {
      said.push(message)
      if ('events' in message) step.resolve()
    }
    const table = new MariassTable('TABLE', {}, {}, {...AROUND, phonesAt: () => [{did: 'x', say}]})
    for (const seat of taken) table.places[seat] = {did: 'amina'}
    table.phase = 'playing'
    table.match = {...state, seed}
    table.presence()
    await step.promise
    table.close()
    const calls = said.flatMap(({events = []}) => events).filter(({type}) => type === 'emji')
    if (!isCalled) expect(calls).toEqual([])
    else if (calls.length) return
  }
  expect(isCalled).toBe(false)
})
