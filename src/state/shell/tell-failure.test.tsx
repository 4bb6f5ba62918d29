import {i18n} from '@lingui/core'
import {renderHook} from '@testing-library/react'
import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'

const told = vi.hoisted(() => [] as string[])
vi.mock('./toasts', () => ({
  showError: (_: unknown, words: string) => void told.push(`toast ${words}`),
}))
vi.mock('./notices', () => ({
  async showNotice({title, body}: {title: string; body: string}) {
    told.push(`notice ${title}: ${body}`)
    return 'back'
  },
}))
const sight = vi.hoisted(() => ({isFree: true}))
vi.mock('./in-sight', () => ({useIsInSight: () => sight.isFree}))
const {useTellFailure} = await import('./tell-failure')

i18n.loadAndActivate({locale: 'en', messages: {}})
beforeEach(() => void told.splice(0))

const LEFT = {title: 'Lamp', open: () => void told.push('opened')}
interface Case {
  left?: typeof LEFT
  leaves?: boolean
  covered?: boolean
  changes?: boolean
  drawn?: boolean
}
test.each<[string, Case, string[]]>([
  ['stands', {left: LEFT}, ['here No']],
  ['was left', {leaves: true, left: LEFT}, ['notice Lamp: No', 'opened']],
  ['lies under another one', {covered: true, left: LEFT}, ['notice Lamp: No', 'opened']],
  ['was left and has no way back', {leaves: true}, ['toast No']],
  ['is of somebody else', {leaves: true, left: LEFT, changes: true}, []],
  ['draws it itself', {drawn: true}, []],
  ['draws it itself under another one', {drawn: true, covered: true}, ['toast No']],
])('a failure whose page %s', async (_, page, expected) => {
  const {left, leaves, covered = false, changes, drawn} = page
  const show = drawn ? undefined : (words: string) => void told.push(`here ${words}`)
  sight.isFree = !covered
  const {result, unmount} = renderHook(() => useTellFailure(show, left))
  const {fail} = result.current
  if (leaves) unmount()
  if (changes) resetAccountData()
  fail(null, 'No')
  await Promise.resolve()
  expect(told).toEqual(expected)
})
