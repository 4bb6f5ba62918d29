import {act, renderHook} from '@testing-library/react'
import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {noteTouch, useCatchesTap} from '../layers'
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
const to = (name: 'projects' | 'new-project' | 'vorn') => ({name})

test('five pages at most lie over the first', () => {
  for (let i = 0; i < 6; i++) pushPlusPage(to('projects'))
  expect(names()).toEqual(['root', ...Array(5).fill('projects')])
  replacePlusPage(to('vorn'))
  expect(names()).toEqual(['root', ...Array(4).fill('projects'), 'vorn'])
  expect(new Set(plusEntries().map(({id}) => id)).size).toBe(6)
})

test('every way of opening brings a stack of its own', () => {
  openPlusSheet(to('projects'))
  expect(names()).toEqual(['root', 'projects'])
  openProjectSheet('7', 'Riad', to('vorn'))
  expect(names()).toEqual(['root', 'projects', 'project', 'vorn'])
  expect(plusEntries()[2].route).toEqual({name: 'project', id: '7', title: 'Riad'})
  resetPlusStack()
  expect(names()).toEqual(['root'])
  replacePlusPage(to('new-project'))
  expect(names()).toEqual(['root', 'new-project'])
  closePlusSheet()
  expect([isPlusSheetOpen(), ...names()]).toEqual([false, 'root', 'new-project'])

  openSheetPage(to('vorn'))
  resetPlusStack()
  dropPlusPage()
  expect(names()).toEqual(['vorn'])
})

test('back asks the page first, then the drawn stack', () => {
  openPlusSheet(to('projects'))
  const slide = vi.fn()
  bindPlusStackBack(slide)
  setPlusBackGuard(() => true)
  plusBack()
  expect(slide).not.toHaveBeenCalled()
  setPlusBackGuard(null)
  plusBack()
  expect([slide.mock.calls.length, ...names()]).toEqual([1, 'root', 'projects'])
  bindPlusStackBack(null)
  plusBack()
  expect(names()).toEqual(['root'])
})

test('the second of two quick taps is not for the page that comes', () => {
  vi.useFakeTimers()
  openPlusSheet(to('projects'))
  const {result} = renderHook(useCatchesTap)
  const wait = (ms: number) => act(() => void vi.advanceTimersByTime(ms))
  // The clock begins anew here: what the tests before opened is at rest by then.
  wait(600_000)
  for (const tap of [
    () => pushPlusPage(to('vorn')),
    () => replacePlusPage(to('projects')),
    plusBack,
  ]) {
    wait(1000)
    expect(result.current).toBeUndefined()
    noteTouch({nativeEvent: {pageX: 200, pageY: 600}})
    act(tap)
    wait(100)
    expect(result.current).toMatchObject({x: 200, y: 600})
  }
  vi.useRealTimers()
})

test('a row is replaced by its key, and goes with it', () => {
  const {result} = renderHook(usePlusRows)
  const add = (key: string, text: string) => {
    let remove = () => {}
    act(() => {
      remove = addPlusRow({key, label: text})
    })
    return () => act(remove)
  }
  const first = add('a', 'old')
  add('b', 'other')
  add('a', 'new')
  expect(result.current.map(({label}) => label)).toEqual(['other', 'new'])
  first()
  expect(result.current.map(({label}) => label)).toEqual(['other'])
})
