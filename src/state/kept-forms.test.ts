import {act, cleanup, renderHook} from '@testing-library/react'
import {afterEach, expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import type {SessionAccount} from '@/state/persisted'
import {useKeptForm, useOpenForm} from './kept-forms'
import {currentAccount} from './session/current-account'

const opened = {title: 'Bowl', price: '120', photos: ['a']}
const open = (use = useKeptForm, first = opened) =>
  renderHook(({about}) => use(about, first), {initialProps: {about: 'bowl'}})
const changeAccount = (left?: string, entered?: string) =>
  act(() => void resetAccountData({left, entered}))

afterEach(() => {
  cleanup()
  open().result.current.discard()
  cleanup()
})

test('only what was changed waits, over the rest as it is by then, until it is as it was or thrown away', () => {
  const page = open()
  act(() => {
    page.result.current.change({title: 'Blue bowl'})
    page.result.current.change({photos: ['a', 'b']})
    page.result.current.change({photos: ['a']})
  })
  page.unmount()
  const again = open(useKeptForm, {...opened, price: '150', photos: []}).result
  expect(again.current.form).toEqual({title: 'Blue bowl', price: '150', photos: []})
  act(() => again.current.change({title: 'Bowl'}))
  expect(again.current.isChanged).toBe(false)
  act(() => again.current.change({title: 'Cup'}))
  act(() => again.current.discard())
  expect(again.current.form.title).toBe('Bowl')
})

test('what was thrown away while it was sent takes the next form of that name with it no more', () => {
  const sent = open().result.current
  act(() => sent.change({title: 'Cup'}))
  act(() => sent.discard())
  const next = open().result
  act(() => next.current.change({title: 'Jug'}))
  act(() => sent.discard())
  expect(next.current.form.title).toBe('Jug')
})

test('a form that goes with its page waits only for a writer who was interrupted', () => {
  const title = (page: ReturnType<typeof open>) => page.result.current.form.title
  const first = open(useOpenForm)
  act(() => first.result.current.change({title: 'Cup'}))
  // The thing itself is gone by now, and its form becomes that of a new one.
  first.rerender({about: ''})
  expect(title(first)).toBe('Cup')
  changeAccount('amina')
  // The page is still open for a moment.
  expect(title(first)).toBe('Bowl')
  first.unmount()
  changeAccount(undefined, 'zineb')
  const hers = open(useOpenForm)
  expect(title(hers)).toBe('Bowl')
  hers.unmount()
  changeAccount('zineb', 'amina')
  const again = open(useOpenForm)
  expect(title(again)).toBe('Cup')
  again.unmount()
  act(() => again.result.current.change({photos: ['late']}))
  expect(open(useOpenForm).result.current.form).toEqual(opened)
})

test('an answer that comes after others have taken their turn writes nothing into their form', () => {
  const enter = (did: string) => act(() => currentAccount.set({did} as SessionAccount))
  enter('did:amina')
  const hers = open().result.current
  cleanup()
  enter('did:zineb')
  const page = open()
  act(() => hers.change({title: 'Cup'}))
  expect(page.result.current.form.title).toBe('Bowl')
  act(() => page.result.current.change({title: 'Jug'}))
  act(() => hers.discard())
  expect(page.result.current.form.title).toBe('Jug')
  act(() => currentAccount.set(undefined))
})
