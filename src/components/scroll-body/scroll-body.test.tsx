/*
 * Checks when a scroll body asks its panel for more room. Each test builds a panel with a mocked
 * `grow`, renders the hook inside its context, feeds it offsets and counts the calls.
 */
import {cleanup, renderHook} from '@testing-library/react'
import type {ReactNode} from 'react'
import {makeMutable} from 'react-native-reanimated'
import {afterEach, expect, test, vi} from 'vitest'
import {type Panel, PanelContext} from './panel'
import {useScrollBody} from './scroll'

afterEach(cleanup)

/**
 * `grow` is scheduled from the worklet, so a short real wait comes before the count.
 */
const settled = () => new Promise(resolve => setTimeout(resolve, 20))

function body(about: Partial<Panel>) {
  const grow = vi.fn()
  const panel: Panel = {
    scrolled: makeMutable(0),
    dragging: makeMutable(false),
    holds: () => false,
    growsFirst: true,
    sharesDrags: false,
    growAt: 24,
    grow,
    ...about,
  }
  const wrapper = ({children}: {children: ReactNode}) => (
    <PanelContext value={panel}>{children}</PanelContext>
  )
  const {result} = renderHook(useScrollBody, {wrapper})
  // Gives the total since the body was made, not the calls of this round.
  const to = async (...offsets: number[]) => {
    for (const y of offsets)
      result.current.onBodyScroll({contentOffset: {x: 0, y}} as never, {} as never)
    await settled()
    return grow.mock.calls.length
  }
  return {to, panel}
}

test('a body that is scrolled past the line asks for more room, once', async () => {
  const {to} = body({})
  expect(await to(10, 24)).toBe(0)
  expect(await to(25, 60, 200)).toBe(1)
  // Going back to 0 rearms the line at 24, so 30 crosses it a second time.
  expect(await to(0, 30)).toBe(2)
})

test('a body that is held asks, too, unless a finger holds it', async () => {
  const dragging = makeMutable(true)
  const {to} = body({holds: () => true, dragging})
  expect(await to(30)).toBe(0)
  dragging.set(false)
  expect(await to(30)).toBe(1)
})
