import {renderHook} from '@testing-library/react'
import {beforeEach, expect, test, vi} from 'vitest'
import {minimalShellMode, shellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {useMainScrollHandlers} from './handlers'

const {headerHeight} = shellLayout
const {headerMode} = minimalShellMode
const at = (y: number, speed = 0) => ({contentOffset: {y}, velocity: {y: speed}})
const rest = (mode: number) => vi.waitFor(() => expect(headerMode.get()).toBe(mode), 3000)

beforeEach(() => headerHeight.set(100))

function list() {
  return renderHook(useMainScrollHandlers).result.current
}

test('the header follows the finger, then goes where the list went', async () => {
  headerMode.set(0)
  const {onBeginDrag, onScroll, onEndDrag} = list()
  onBeginDrag(at(300))
  onScroll(at(350))
  expect(headerMode.get()).toBe(0.5)
  onEndDrag(at(350))
  await rest(1)
  onBeginDrag(at(350))
  onScroll(at(325))
  expect(headerMode.get()).toBe(0.75)
  onEndDrag(at(325))
  await rest(1)
})

test('a fling settles only when its momentum ends', async () => {
  headerMode.set(0)
  const {onBeginDrag, onScroll, onEndDrag, onMomentumEnd} = list()
  onBeginDrag(at(300))
  onEndDrag(at(320, 3))
  onScroll(at(330))
  expect(headerMode.get()).toBeCloseTo(0.3)
  onMomentumEnd(at(330))
  await rest(1)
})

test('near the top the header shows, dragged there or not', async () => {
  const {onBeginDrag, onScroll, onEndDrag} = list()
  headerMode.set(1)
  onScroll(at(99))
  await rest(0)
  onBeginDrag(at(-20))
  onScroll(at(90))
  onEndDrag(at(90))
  await rest(0)
})

test('a header that is not measured yet stays as it is', () => {
  headerHeight.set(0)
  headerMode.set(0)
  const {onBeginDrag, onScroll} = list()
  onBeginDrag(at(0))
  onScroll(at(40))
  expect(headerMode.get()).toBe(0)
})
