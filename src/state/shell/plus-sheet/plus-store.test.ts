import {act, renderHook} from '@testing-library/react'
import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {
  addPlusRow,
  bindPlusStackBack,
  closePlusSheet,
  dropPlusPage,
  isPlusSheetOpen,
  openPlusSheet,
  openProjectSheet,
  openSheetPage,
  plusBack,
  plusEntries,
  pushPlusPage,
  replacePlusPage,
  resetPlusStack,
  setPlusBackGuard,
  usePlusRows,
} from './plus-store'

beforeEach(() => void resetAccountData())
const names = () => plusEntries().map(({route}) => route.name)
const to = (name: string) => ({name})

test('five pages at most lie over the first', () => {
  for (const name of 'abcdef') pushPlusPage(to(name))
  expect(names()).toEqual(['root', ...'abcde'])
  replacePlusPage(to('z'))
  expect(names()).toEqual(['root', ...'abcdz'])
  expect(new Set(plusEntries().map(({id}) => id)).size).toBe(6)
})

test('every way of opening brings a stack of its own', () => {
  openPlusSheet(to('a'))
  expect(names()).toEqual(['root', 'a'])
  openProjectSheet('7', 'Riad', to('hours'))
  expect(names()).toEqual(['root', 'projects', 'project', 'hours'])
  expect(plusEntries()[2].route).toEqual({name: 'project', id: '7', title: 'Riad'})
  resetPlusStack()
  expect(names()).toEqual(['root'])
  replacePlusPage(to('b'))
  expect(names()).toEqual(['root', 'b'])
  closePlusSheet()
  expect([isPlusSheetOpen(), ...names()]).toEqual([false, 'root', 'b'])

  openSheetPage(to('alone'))
  resetPlusStack()
  dropPlusPage()
  expect(names()).toEqual(['alone'])
})

test('back asks the page first, then the drawn stack', () => {
  openPlusSheet(to('a'))
  const slide = vi.fn()
  bindPlusStackBack(slide)
  setPlusBackGuard(() => true)
  plusBack()
  expect(slide).not.toHaveBeenCalled()
  setPlusBackGuard(null)
  plusBack()
  expect([slide.mock.calls.length, ...names()]).toEqual([1, 'root', 'a'])
  bindPlusStackBack(null)
  plusBack()
  expect(names()).toEqual(['root'])
})

test('a row is replaced by its key, and goes with it', () => {
  const {result} = renderHook(usePlusRows)
  const add = (key: string, text: string) => {
    let remove = () => {}
    act(() => {
      remove = addPlusRow({key, text})
    })
    return () => act(remove)
  }
  const first = add('a', 'old')
  add('b', 'other')
  add('a', 'new')
  expect(result.current.map(({text}) => text)).toEqual(['other', 'new'])
  first()
  expect(result.current.map(({text}) => text)).toEqual(['other'])
})
