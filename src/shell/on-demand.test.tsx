/*
 * Presses for a host before its code has arrived, then checks what Back, a failed load and a late
 * load make of that press. The code is held in a promise, the press goes through a store or a
 * dialog control, and closeTopLayer plays the part of Back. While the code loads, the wrapper has
 * a layer that answers Back; once the host is mounted, that layer is gone.
 */
import {act, cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {createStore} from '@/base/store'
import * as Dialog from '@/components/Dialog'
import {globalDialogs} from '@/components/Dialog/global'
import {Text} from '@/components/Text/Text'
import {closeTopLayer} from '@/state/shell/layers'
import {onDemand, opened} from './on-demand'

afterEach(cleanup)

const control = globalDialogs.mutedWordsDialogControl
const Words = () => (
  <Dialog.Outer control={control}>
    <Text>The words</Text>
  </Dialog.Outer>
)

const Panel = () => <Text>The panel</Text>

test('Back takes back what a store has opened, too, and a second press opens it after all', async () => {
  const isOpen = createStore(false)
  const code = Promise.withResolvers<{Panel: typeof Panel}>()
  const leave = () => isOpen.set(false)
  const Host = onDemand(
    () => isOpen.useValue() && leave,
    () => code.promise,
    'Panel',
  )
  render(<Host />)
  act(() => isOpen.set(true))
  expect(closeTopLayer()).toBe(true)
  expect(isOpen.get()).toBe(false)
  // The code still finishes loading, so the next press finds it loaded and mounts the panel in the
  // same act, with no await.
  await act(async () => code.resolve({Panel}))
  expect(screen.queryByText('The panel')).toBeNull()
  act(() => isOpen.set(true))
  screen.getByText('The panel')
  // From here on it has its own layer.
  expect(closeTopLayer()).toBe(false)
})

test('what could not be loaded opens with the next press', async () => {
  const isOpen = createStore(false)
  const load = vi.fn(async () => ({Panel}))
  // Rejects the first call alone; the second press falls through to the function that yields
  // Panel.
  load.mockRejectedValueOnce(new TypeError('no network'))
  const leave = () => isOpen.set(false)
  const Host = onDemand(() => isOpen.useValue() && leave, load, 'Panel')
  render(<Host />)
  await act(async () => isOpen.set(true))
  expect(isOpen.get()).toBe(false)
  await act(async () => isOpen.set(true))
  screen.getByText('The panel')
})

test('a press is kept until the dialog has loaded, unless Back takes it back', async () => {
  // All three rounds share one control, so the last one shows that a press taken back leaves
  // nothing behind that would block the next.
  for (const isTakenBack of [false, true, false]) {
    const code = Promise.withResolvers<{Words: typeof Words}>()
    const Host = onDemand(opened(control), () => code.promise, 'Words')
    const {unmount} = render(<Host />)
    act(() => control.open())
    if (isTakenBack) act(() => void closeTopLayer())
    await act(async () => code.resolve({Words}))
    expect(!!control.ref.current.isOpen?.()).toBe(!isTakenBack)
    unmount()
  }
  expect(screen.queryByText('The words')).toBeNull()
})
