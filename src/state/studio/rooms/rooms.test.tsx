import {act, cleanup, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {shellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {noteTouch, useCatchesTap} from '@/state/shell/layers'
import {setOneWorldFlag} from '@/state/shell/preferences/one-world'
import {useSpineSearchContext} from '@/state/shell/spine/context'
import {
  usePageChrome,
  useRoomChrome,
  useRoomSearchInBar,
  useRoomsBarInset,
  useStandaloneRoomChrome,
} from './chrome'
import {roomSurvivesStore, visibleStudioNav} from './table'

const screen = vi.hoisted(() => ({inFront: true, navigation: {goBack: vi.fn()}}))
vi.mock('@react-navigation/native', async load => ({
  ...(await load<object>()),
  useIsFocused: () => screen.inFront,
  useNavigation: () => screen.navigation,
}))

beforeEach(() => {
  screen.inFront = true
  act(() => setOneWorldFlag('rooms', true))
})
afterEach(cleanup)
const chrome = () => renderHook(useRoomChrome).result.current

test('a screen lends its chrome while it is in front, and takes back only its own', () => {
  const first = renderHook(() => useStandaloneRoomChrome('one'))
  const second = renderHook(() => useStandaloneRoomChrome('two'))
  expect([first.result.current, chrome()?.actions]).toEqual([true, 'two'])
  noteTouch({nativeEvent: {pageX: 200, pageY: 600}})
  chrome()?.back()
  expect(screen.navigation.goBack).toHaveBeenCalledOnce()
  // The next screen's way back stands in the same place.
  expect(renderHook(useCatchesTap).result.current).toMatchObject({x: 200, y: 600})
  screen.inFront = false
  second.rerender()
  expect(chrome()?.actions).toBe('one')
  first.unmount()
  expect(chrome()).toBeUndefined()
})

test('without the rooms bar only pages that decide by themselves lend theirs', () => {
  act(() => setOneWorldFlag('rooms', false))
  const search = {placeholder: 'Orders', query: '', onQueryChange: vi.fn(), onClose: vi.fn()}
  renderHook(() => [useStandaloneRoomChrome('room'), useRoomSearchInBar({...search, open: true})])
  expect([chrome(), renderHook(useSpineSearchContext).result.current]).toEqual([undefined, null])
  renderHook(() => usePageChrome(true, 'page'))
  expect(chrome()?.actions).toBe('page')
})

test('a screen’s search is in the bar while it is open', () => {
  const onQueryChange = vi.fn()
  const {rerender} = renderHook(
    ({open}) =>
      useRoomSearchInBar({open, placeholder: 'Orders', query: 'tea', onQueryChange, onClose() {}}),
    {initialProps: {open: true}},
  )
  const lent = () => renderHook(useSpineSearchContext).result.current
  lent()?.onClearQuery()
  expect([lent()?.placeholder, lent()?.query]).toEqual(['Orders', 'tea'])
  expect(onQueryChange.mock.calls).toEqual([['']])
  rerender({open: false})
  expect(lent()).toBeNull()
})

test('the room for the bar, in whole points', () => {
  shellLayout.footerHeight.set(83.6)
  expect(renderHook(useRoomsBarInset).result.current).toBe(84)
  act(() => setOneWorldFlag('rooms', false))
  expect(renderHook(useRoomsBarInset).result.current).toBe(0)
})

test('who sees which rooms', () => {
  const keys = (isStaffAtOtherStore: boolean, hasAnyMembership: boolean) =>
    visibleStudioNav({isStaffAtOtherStore, hasAnyMembership}).map(({key}) => key)
  expect(keys(true, true)).toEqual(['bookings', 'my-availability'])
  expect(keys(false, false)).toEqual([
    'bookings',
    'catalog',
    'orders',
    'money',
    'team',
    'analytics',
    'store-settings',
  ])
  expect(keys(false, true)).toContain('my-availability')
})

test('which rooms stay open when somebody goes to work in another store', () => {
  const stays = (isOwn: boolean) =>
    ['BookingsHub', 'MyAvailability', 'ProductsHub', 'MoneyHub', 'ShopHome'].filter(route =>
      roomSurvivesStore(route, {isOwn}),
    )
  expect(stays(false)).toEqual(['BookingsHub', 'MyAvailability'])
  expect(stays(true)).toEqual(['BookingsHub', 'MyAvailability', 'ProductsHub', 'MoneyHub'])
})
