import {act, cleanup, render, screen} from '@testing-library/react'
import type {ReactNode} from 'react'
import {Text} from 'react-native'
import {afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {
  closeLayers,
  closeTopLayer,
  type LeaveReason,
  noteTouch,
  setLastBack,
  useBackButton,
} from '@/state/shell/layers'
import {BehindLayers, Layer, TapCatch} from './Layer'

afterEach(cleanup)

const log: string[] = []
const taken = () => log.splice(0)
const back = () => {
  act(() => void preview.back())
  return taken()
}

interface OpenProps {
  name: string
  isOpen?: boolean
  above?: boolean
  stays?: boolean
  covers?: boolean
  children?: ReactNode
}
const Open = ({name, stays, children, ...rest}: OpenProps) => (
  <Layer
    {...rest}
    leave={(why: LeaveReason) => {
      log.push(`${name}: ${why}`)
      return !stays
    }}
  >
    <Text>{name}</Text>
    {children}
  </Layer>
)

function Listens({name, isOn}: {name: string; isOn?: boolean}) {
  useBackButton(() => log.push(name), isOn)
  return null
}

/** What a screen reader reaches. */
const reached = () =>
  screen
    .getAllByText(/./)
    .filter(text => !text.closest('[aria-hidden="true"]'))
    .map(text => text.textContent)

const heightOf = (name: string) => {
  let element: HTMLElement | null = screen.getByText(name)
  while (element && !Number(element.style.zIndex)) element = element.parentElement
  return Number(element?.style.zIndex)
}

test('what was opened last lies on top, wherever it stands; the reader and the back button are its own', () => {
  const app = (sheet: boolean, prompt: boolean) => (
    <>
      <BehindLayers>
        <Text>page</Text>
        <Listens name="page" />
      </BehindLayers>
      {prompt && <Open name="prompt" stays />}
      {sheet && <Open name="sheet" />}
    </>
  )
  const view = render(app(false, false))
  expect([reached(), back()]).toEqual([['page'], ['page']])
  view.rerender(app(true, false))
  expect([reached(), back()]).toEqual([['sheet'], ['sheet: back']])
  view.rerender(app(true, true))
  expect([reached(), back()]).toEqual([['prompt'], ['prompt: back']])
  expect(heightOf('prompt')).toBeGreaterThan(heightOf('sheet'))
  expect(closeTopLayer()).toBe(false)
  view.rerender(app(true, false))
  expect([reached(), closeTopLayer()]).toEqual([['sheet'], true])
})

test('a layer that opens anew while it leaves comes to the front again', () => {
  const app = (first: boolean) => (
    <>
      <Open name="first" isOpen={first} />
      <Open name="second" />
    </>
  )
  const view = render(app(true))
  expect(reached()).toEqual(['second'])
  view.rerender(app(false))
  view.rerender(app(true))
  expect(reached()).toEqual(['first'])
  expect(heightOf('first')).toBeGreaterThan(heightOf('second'))
})

test('what is drawn in a layer belongs to it: only the part behind it is out of reach', () => {
  taken()
  const app = (prompt: boolean) => (
    <Open name="composer">
      <Listens name="text" />
      <BehindLayers>
        <Text>draft</Text>
      </BehindLayers>
      {prompt && <Open name="prompt" />}
    </Open>
  )
  const view = render(app(false))
  expect([reached(), back()]).toEqual([['composer', 'draft'], ['text']])
  view.rerender(app(true))
  expect([reached(), back()]).toEqual([['composer', 'prompt'], ['prompt: back']])
})

test('a link closes everything from the top down, but no question that waits above', () => {
  taken()
  render(
    <>
      <Open name="alert" above />
      <Open name="sheet" />
      <Open name="hint" covers={false} />
    </>,
  )
  expect(reached()).toEqual(['alert'])
  closeLayers('link')
  expect(taken()).toEqual(['hint: link', 'sheet: link'])
  expect(back()).toEqual(['alert: back'])
})

test('a tap hits neither what is still coming up, nor what a quick one before it brought to light', () => {
  vi.useFakeTimers()
  const app = (sheet: boolean, {isOpen = true, above = false} = {}) => (
    <>
      <TapCatch />
      {sheet && <Open name="sheet" isOpen={isOpen} above={above} />}
    </>
  )
  const view = render(app(false))
  const pass = (ms: number) => act(() => void vi.advanceTimersByTime(ms))
  const catcher = () => screen.queryByTestId('tapCatch')
  // The clock begins anew here: what the tests before opened is at rest by then.
  pass(600_000)
  expect(catcher()).toBeNull()

  // Nobody need have touched anything: a question can come by itself.
  view.rerender(app(true, {above: true}))
  expect(heightOf('sheet')).toBeLessThan(Number(getComputedStyle(catcher()!).zIndex))
  pass(400)
  expect(catcher()).not.toBeNull()
  pass(50)
  expect(catcher()).toBeNull()

  // Who presses something else behind it has chosen that: the second of two quick taps comes to the same spot.
  const catches = (x: number, y: number) => {
    const {left, top, width, height} = getComputedStyle(catcher()!)
    const isWithin = (at: number, from: string, size: string) =>
      at >= parseFloat(from) && at <= parseFloat(from) + parseFloat(size)
    return isWithin(x, left, width) && isWithin(y, top, height)
  }
  noteTouch({nativeEvent: {pageX: 200, pageY: 600}})
  view.rerender(app(true, {isOpen: false, above: true}))
  expect([catches(215, 580), catches(200, 540), catches(260, 600)]).toEqual([true, false, false])
  pass(400)
  expect(catcher()).toBeNull()

  // It may have closed with an answer, long after the tap: who has tapped once more has not seen yet what lies there.
  view.rerender(app(true))
  pass(1000)
  view.rerender(app(false))
  expect(catches(200, 600)).toBe(true)
  pass(300)
  expect(catcher()).toBeNull()
  vi.useRealTimers()
})

test('with nothing open, the screen is asked, and the way back only after it', () => {
  const goBack = vi.fn(() => true)
  const view = render(<Listens name="search" isOn />)
  const stop = setLastBack(goBack)
  expect(back()).toEqual(['search'])
  view.rerender(<Listens name="search" isOn={false} />)
  expect(back()).toEqual([])
  expect(goBack).toHaveBeenCalledOnce()
  stop()
  expect(preview.back()).toBe(false)
})

test('the focus goes back to the control that opened a layer, unless something else has it', () => {
  const app = (isOpen: boolean) => (
    <>
      <button type="button">opens</button>
      <button type="button">other</button>
      {isOpen && (
        <Open name="layer">
          <input autoFocus aria-label="typed" />
        </Open>
      )}
    </>
  )
  const view = render(app(false))
  const opener = screen.getByText('opens')
  opener.focus()
  view.rerender(app(true))
  expect(document.activeElement).toBe(screen.getByLabelText('typed'))
  view.rerender(app(false))
  expect(document.activeElement).toBe(opener)

  view.rerender(app(true))
  screen.getByText('other').focus()
  view.rerender(app(false))
  expect(document.activeElement).toBe(screen.getByText('other'))
})
