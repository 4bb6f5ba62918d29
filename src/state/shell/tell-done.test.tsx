import {renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'

const told = vi.hoisted(() => [] as string[][])
vi.mock('@/platform/alert', () => ({showAlert: (...words: string[]) => void told.push(words)}))
vi.mock('./toasts', () => ({show: (words: string) => void told.push([words])}))
const sight = vi.hoisted(() => ({isFree: true}))
vi.mock('./in-sight', () => ({useIsInSight: () => sight.isFree}))
const {useTellDone} = await import('./tell-done')

afterEach(() => {
  told.length = 0
  sight.isFree = true
})

test.each<[string, (leave: () => void) => void, string[][]]>([
  ['stands', () => {}, [['Saved', 'Your money goes there.']]],
  ['was left', leave => leave(), [['Method saved']]],
  ['is of somebody else by now', () => resetAccountData(), []],
])('what was done on a page that %s', (_, meanwhile, expected) => {
  const {result, unmount} = renderHook(useTellDone)
  meanwhile(unmount)
  result.current('Saved', 'Your money goes there.', 'Method saved')
  expect(told).toEqual(expected)
})

test('nobody is held up under something else', () => {
  sight.isFree = false
  renderHook(useTellDone).result.current('Added', 'It lies in your basket')
  expect(told).toEqual([['It lies in your basket']])
})
