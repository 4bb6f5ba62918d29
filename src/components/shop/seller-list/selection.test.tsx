import {act, renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {runBatch} from '@/lib/trade/batch'
import {useSelection} from './selection'

const current = vi.hoisted(() => ({did: 'did:plc:amina'}))
vi.mock('@/lib/api/mirvak/client', () => ({
  getMirvakApiClient: () => ({getCurrentDid: () => current.did}),
}))

test('what a search hides is no longer chosen, and stays so when it is shown again', () => {
  const {result, rerender} = renderHook(({shown}) => useSelection(shown), {
    initialProps: {shown: ['a', 'b', 'c']},
  })
  for (const id of ['c', 'a', 'b', 'a']) act(() => result.current.toggle(id))
  expect(result.current.ids).toEqual(['c', 'b'])
  rerender({shown: ['b']})
  rerender({shown: ['a', 'b', 'c']})
  expect(result.current.ids).toEqual(['b'])
  act(() => result.current.toggle('b'))
  expect(result.current).toMatchObject({isOn: true, ids: []})
})

test('what is refused is left out of the count, and nothing is changed as another account', async () => {
  const changed: string[] = []
  const batch = await runBatch(['a', 'b', 'c', 'd'], async id => {
    if (id === 'b') throw new Error('Cannot')
    changed.push(id)
    if (id === 'c') current.did = 'did:plc:lea'
  })
  expect(changed).toEqual(['a', 'c'])
  expect(batch).toMatchObject({done: 2, isLeft: true})
})
