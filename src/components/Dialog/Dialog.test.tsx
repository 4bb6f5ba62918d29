import {i18n} from '@lingui/core'
import {act, cleanup, fireEvent, render, renderHook, screen, waitFor} from '@testing-library/react'
import {type ReactNode, useEffect} from 'react'
import {Text} from 'react-native'
import {afterEach, beforeAll, expect, test, vi} from 'vitest'
import {SheetStage} from '@/components/BottomSheet/testing'
import * as Prompt from '@/components/Prompt'
import * as Select from '@/components/Select'
import {preview} from '@/platform/preview'
import {closeLayers} from '@/state/shell/layers'
import * as Dialog from '.'
import {useStatefulDialogControl} from './global'
import {useDialogStateControlContext} from './registry'
import {useAutoOpen} from './useAutoOpen'

beforeAll(() => i18n.loadAndActivate({locale: 'en', messages: {}}))
afterEach(cleanup)

const show = (view: ReactNode) => render(<SheetStage>{view}</SheetStage>)

let first: Dialog.DialogControl
let second: Dialog.DialogControl
let all: ReturnType<typeof useDialogStateControlContext>
let link: ReturnType<typeof useStatefulDialogControl<string>>

/** Makes the controls that a screen would, for the tests to press. */
function Page({children}: {children: () => ReactNode}) {
  first = Dialog.useDialogControl()
  second = Dialog.useDialogControl()
  all = useDialogStateControlContext()
  link = useStatefulDialogControl<string>()
  return children()
}

function AutoOpen() {
  useAutoOpen(first)
  return null
}

/** One for each opening of the form. */
const closers: Dialog.DialogControl['close'][] = []

function Form() {
  const {close} = Dialog.useDialogContext()
  useEffect(() => void closers.push(close), [close])
  return <Text>form</Text>
}

const isShown = (text: string) => screen.queryByText(text) !== null
const until = (check: () => unknown) => waitFor(() => expect(check()).toBeTruthy())

test('what follows a dialog runs once it is gone, and opens the next one only then', async () => {
  const log: string[] = []
  show(
    <Page>
      {() => (
        <>
          <Dialog.Outer control={first} onClose={() => log.push('onClose')}>
            <Text>one</Text>
          </Dialog.Outer>
          <Dialog.Outer control={second}>
            <Text>two</Text>
          </Dialog.Outer>
        </>
      )}
    </Page>,
  )
  act(() => first.open())
  await until(() => isShown('one'))
  act(() =>
    first.close(() => {
      log.push(`callback, shown: ${isShown('one')}`)
      second.open()
    }),
  )
  expect(isShown('one')).toBe(true)
  await until(() => isShown('two'))
  expect(log).toEqual(['callback, shown: false', 'onClose'])
  act(() => first.close(() => log.push('closed already')))
  expect(log.at(-1)).toBe('closed already')
})

test('a prompt sent away runs no handler; a pressed button runs its own after the prompt', async () => {
  const onConfirm = vi.fn(() => isShown('Sure?'))
  const onClose = vi.fn()
  show(
    <Page>
      {() => <Prompt.Basic control={first} title="Sure?" onConfirm={onConfirm} onClose={onClose} />}
    </Page>,
  )
  act(() => first.open())
  act(() => void preview.back())
  await until(() => onClose.mock.calls.length === 1)
  expect(onConfirm).not.toHaveBeenCalled()

  act(() => first.open())
  // Beside it is the shade, which closes it, too.
  expect(screen.getAllByRole('button').map(button => button.textContent)).toEqual([
    '',
    'Confirm',
    'Cancel',
  ])
  fireEvent.click(screen.getByText('Confirm'))
  await until(() => onClose.mock.calls.length === 2)
  expect(onConfirm).toHaveReturnedWith(false)
})

test('a prompt takes one answer: the first, whatever is pressed while it leaves', async () => {
  const onConfirm = vi.fn()
  show(<Page>{() => <Prompt.Basic control={first} title="Sure?" onConfirm={onConfirm} />}</Page>)
  const press = async (...labels: string[]) => {
    act(() => first.open())
    for (const label of labels) fireEvent.click(screen.getByText(label))
    await until(() => !isShown('Sure?'))
  }
  await press('Cancel', 'Confirm')
  expect(onConfirm).not.toHaveBeenCalled()
  await press('Confirm', 'Confirm')
  expect(onConfirm).toHaveBeenCalledOnce()
})

test('a dialog that must not be dismissed asks, also for a page that opens, and stays', async () => {
  const onDismissPrevented = vi.fn()
  show(
    <Page>
      {() => (
        <Dialog.Outer control={first} nativeOptions={{preventDismiss: true, onDismissPrevented}}>
          <Text>draft</Text>
        </Dialog.Outer>
      )}
    </Page>,
  )
  act(() => first.open())
  act(() => expect(preview.back()).toBe(true))
  fireEvent.click(screen.getByLabelText('Close'))
  act(() => closeLayers('step'))
  await new Promise(resolve => setTimeout(resolve, 300))
  expect([isShown('draft'), onDismissPrevented.mock.calls.length]).toEqual([true, 3])
  act(() => first.close())
  await until(() => !isShown('draft'))
})

test('every open dialog can be closed at once', async () => {
  show(
    <Page>
      {() => (
        <>
          <Dialog.Outer control={first}>
            <Text>open</Text>
          </Dialog.Outer>
          <AutoOpen />
        </>
      )}
    </Page>,
  )
  expect(isShown('open')).toBe(true)
  act(() => expect(all.closeAllDialogs()).toBe(true))
  await until(() => !isShown('open'))
  expect(all.closeAllDialogs()).toBe(false)
})

test('a dialog that is opened anew while it leaves keeps its new value', async () => {
  show(
    <Page>
      {() => (
        <Dialog.Outer control={link.control} onClose={link.clear}>
          <Text>{`to ${link.value}`}</Text>
        </Dialog.Outer>
      )}
    </Page>,
  )
  act(() => link.open('a'))
  expect(isShown('to a')).toBe(true)
  act(() => link.control.close())
  act(() => link.open('b'))
  await new Promise(resolve => setTimeout(resolve, 300))
  expect(isShown('to b')).toBe(true)
  act(() => link.control.close())
  await until(() => link.value === undefined)
})

test('what was closed before its answer came leaves the next opening alone', async () => {
  show(
    <Page>
      {() => (
        <Dialog.Outer control={first}>
          <Form />
        </Dialog.Outer>
      )}
    </Page>,
  )
  act(() => first.open())
  await until(() => isShown('form'))
  act(() => first.close())
  await until(() => !isShown('form'))
  act(() => first.open())
  await until(() => closers.length === 2)
  const then = vi.fn()
  act(() => closers[0](then))
  expect(then).toHaveBeenCalledOnce()
  await new Promise(resolve => setTimeout(resolve, 300))
  expect(isShown('form')).toBe(true)
  act(() => closers[1]())
  await until(() => !isShown('form'))
})

test('a select shows its choice, and reports a new one after the list has closed', async () => {
  const onValueChange = vi.fn(() => screen.queryByRole('dialog'))
  const items = [
    {value: 'fr', label: 'Français'},
    {value: 'ar', label: 'العربية'},
  ]
  const language = (value: string) => (
    <Select.Root value={value} onValueChange={onValueChange}>
      <Select.Trigger label="Language">
        <Select.ValueText placeholder="None" />
      </Select.Trigger>
      <Select.Content
        items={items}
        renderItem={item => (
          <Select.Item value={item.value} label={item.label}>
            <Select.ItemText>{item.label}</Select.ItemText>
          </Select.Item>
        )}
      />
    </Select.Root>
  )
  show(language('de'))
  const trigger = screen.getByLabelText('Language')
  expect(trigger.textContent).toBe('None')
  fireEvent.click(trigger)
  fireEvent.click(await screen.findByLabelText('Français'))
  await until(() => onValueChange.mock.calls.length)
  expect(onValueChange.mock.calls).toEqual([['fr']])
  expect(onValueChange).toHaveReturnedWith(null)
})

test('a list of choices tells which one holds', async () => {
  show(
    <Select.Root value="ar">
      <Select.Trigger label="Language">
        <Select.ValueText />
      </Select.Trigger>
      <Select.Content
        items={[{value: 'fr'}, {value: 'ar'}]}
        renderItem={({value}) => <Select.Item value={value} label={value} />}
      />
    </Select.Root>,
  )
  fireEvent.click(screen.getByLabelText('Language'))
  const isSelected = (label: string) => screen.getByLabelText(label).getAttribute('aria-selected')
  await screen.findByLabelText('ar')
  expect(['fr', 'ar'].map(isSelected)).toEqual(['false', 'true'])
})

test('the pieces of a select need its root', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  expect(() => render(<Select.Trigger label="Language">x</Select.Trigger>)).toThrow(
    'Select components must must be used within a Select.Root',
  )
})

test('a view that goes away before its delay is over opens nothing', () => {
  vi.useFakeTimers()
  const control = {open: vi.fn(), close: vi.fn()} as unknown as Dialog.DialogControl
  renderHook(() => useAutoOpen(control, 500)).unmount()
  vi.advanceTimersByTime(1000)
  expect(control.open).not.toHaveBeenCalled()
  vi.useRealTimers()
})

test('a dialog is called by its label, and a question by its title', async () => {
  show(
    <Page>
      {() => (
        <>
          <Dialog.Outer control={first}>
            <Dialog.ScrollableInner label="Who can reply">
              <Text>Everybody</Text>
            </Dialog.ScrollableInner>
          </Dialog.Outer>
          <Prompt.Basic control={second} title="Delete it?" onConfirm={() => {}} />
        </>
      )}
    </Page>,
  )
  act(() => first.open())
  await until(() => screen.queryByRole('dialog', {name: 'Who can reply'}))
  act(() => first.close(() => second.open()))
  await until(() => screen.queryByRole('dialog', {name: 'Delete it?'}))
})
