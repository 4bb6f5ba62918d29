import {expect, test} from 'vitest'
import {MariassTable} from './table'

test('who sits down in the middle of a match for chips wins none', async () => {
  const paid: string[] = []
  const end = Promise.withResolvers<void>()
  const table = new MariassTable(
    'TABLE',
    {target: 51},
    {stake: 100},
    {
      pace: 0,
      person: did => ({did}),
      isHere: () => false,
      phonesAt: () => [],
      take: () => true,
      give: did => void paid.push(did),
      onOver: () => end.resolve(),
    },
  )
  table.join('amina')
  table.start()
  // Whoever wins, one of them is on that side.
  for (const late of ['youssef', 'khadija', 'salma']) table.join(late)
  await end.promise
  expect(paid.filter(did => did !== 'amina')).toEqual([])
})
