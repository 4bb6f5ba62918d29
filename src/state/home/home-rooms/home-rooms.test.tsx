import {act, renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import {account} from '@/storage'
import {useHomeDragProgress} from './pager'
import {DEFAULT_HOME_ROOMS, type HomeRoomKey, pinnedRooms, useHomeRooms} from './rooms'

test('a stored choice reads as rooms in their own order, three at most', () => {
  const cases: [unknown, string[]][] = [
    [undefined, ['explore', 'foryou', 'watch']],
    [
      ['watch', 'listen', 'foryou'],
      ['explore', 'foryou', 'watch'],
    ],
    [
      ['listen', 'foryou'],
      ['listen', 'foryou'],
    ],
    [
      ['watch', 'explore'],
      ['explore', 'watch'],
    ],
    [
      ['shop', 'live', 'read', 'explore'],
      ['explore', 'live', 'read'],
    ],
    [[], DEFAULT_HOME_ROOMS],
    [['attic'], DEFAULT_HOME_ROOMS],
    ['explore', DEFAULT_HOME_ROOMS],
  ]
  for (const [stored, rooms] of cases) expect(pinnedRooms(stored)).toEqual(rooms)
})

test('each account has its own rooms, a guest too', () => {
  const {result, rerender} = renderHook(({did}: {did?: string}) => useHomeRooms(did), {
    initialProps: {},
  })
  // Three that were once the default are a choice by now.
  const choice: HomeRoomKey[] = ['listen', 'foryou', 'watch']
  act(() => result.current[1](choice))
  expect(result.current[0]).toEqual(choice)
  expect(account.get(['pwi', 'homeRooms'])).toBeTruthy()
  rerender({did: 'did:plc:amina'})
  expect(result.current[0]).toEqual(DEFAULT_HOME_ROOMS)
})

test('the drag record changes only with the pages', () => {
  const {result} = renderHook(useHomeDragProgress)
  const before = result.current
  act(() => before.setRoomPages({foryou: 1, last: 2}))
  expect(result.current).toBe(before)
  act(() => before.setRoomPages({foryou: 0, last: 1}))
  expect(result.current).toMatchObject({foryouPageIndex: 0, lastPageIndex: 1})
})
