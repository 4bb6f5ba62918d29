import {expect, test} from 'vitest'
import {resetAccountData} from './account-scope'
import {createLastWish} from './last-wish'

test('one wish is stored at a time, then the last alone; a refusal that a later wish follows is no failure', async () => {
  const asked: {value: number; answer: (isRefused?: boolean) => void}[] = []
  const wish = createLastWish(
    (value: number) =>
      new Promise<void>((resolve, reject) => {
        asked.push({value, answer: isRefused => (isRefused ? reject(new Error('no')) : resolve())})
      }),
  )
  const all = [2, 3, 4].map(value => wish(value))
  expect(asked.map(({value}) => value)).toEqual([2])
  asked[0]?.answer(true)
  await expect.poll(() => asked.map(({value}) => value)).toEqual([2, 4])
  asked[1]?.answer()
  await Promise.all(all)

  const refused = wish(9)
  asked[2]?.answer(true)
  await expect(refused).rejects.toThrow('no')
})

test('what still waits when somebody else comes to the phone is not stored for them', async () => {
  const stored: string[] = []
  const end = Promise.withResolvers<void>()
  const wish = createLastWish((value: string) => {
    stored.push(value)
    return end.promise
  })
  const all = ['first', 'second'].map(value => wish(value))
  resetAccountData({left: 'amina', entered: 'zineb'})
  end.reject(new Error('The account was changed'))
  await expect(Promise.all(all)).rejects.toThrow('changed')
  expect(stored).toEqual(['first'])
})
