import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {type ReactNode, useState} from 'react'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {afterEach, expect, test, vi} from 'vitest'
import {GlobalAlertHost} from '@/components/Alert/Alert'
import {Outlet, Provider} from '@/components/Portal/Portal'
import {Text} from '@/components/Text/Text'
import {useTheme} from '@/components/theme'
import {preview} from '@/platform/preview'
import {SafeAreaProvider} from '@/platform/safe-area'
import {Provider as A11yProvider} from '@/state/device/a11y'
import {closeLayers} from '@/state/shell/layers'
import {
  MirvakSheet,
  SheetChips,
  SheetEditor,
  SheetGroup,
  SheetHead,
  SheetHeadBridge,
  SheetPageActive,
  SheetRow,
  SheetSectionTitle,
  SheetSwitchRow,
  useSheetAction,
} from '.'
import {useSheetBare} from './page'
import {onTheEdge} from './SheetScroll'

afterEach(cleanup)
i18n.loadAndActivate({locale: 'en', messages: {}})

const stage = (view: ReactNode) => (
  <GestureHandlerRootView>
    <I18nProvider i18n={i18n}>
      <SafeAreaProvider>
        <Provider>
          {view}
          <Outlet />
        </Provider>
      </SafeAreaProvider>
    </I18nProvider>
  </GestureHandlerRootView>
)

test('a sheet shows nothing until it opens, and keeps its pages until it has left', async () => {
  const onClose = vi.fn()
  const sheet = (open: boolean) =>
    stage(
      <MirvakSheet open={open} label="Shop" onClose={onClose}>
        <Text>The page</Text>
      </MirvakSheet>,
    )
  const view = render(sheet(false))
  expect(screen.queryByText('The page')).toBeNull()
  view.rerender(sheet(true))
  expect(screen.getByRole('dialog', {name: 'Shop'})).toBeTruthy()
  act(() => void preview.back())
  expect(onClose).toHaveBeenCalledOnce()
  view.rerender(sheet(false))
  expect(screen.getByText('The page')).toBeTruthy()
  await waitFor(() => expect(screen.queryByText('The page')).toBeNull())
})

function Bare() {
  useSheetBare()
  return null
}

test('without a head, a screen reader closes the sheet by its handle', () => {
  const onClose = vi.fn()
  const sheet = (page: ReactNode) => (
    <A11yProvider>
      {stage(
        <MirvakSheet open label="Lamp" onClose={onClose}>
          {page}
        </MirvakSheet>,
      )}
    </A11yProvider>
  )
  const handle = () => screen.queryByRole('button', {name: 'Close the dialog'})
  const view = render(sheet(<Bare />))
  expect(handle()).toBeNull()
  act(() => preview.screenReader.set(true))
  fireEvent.click(handle()!)
  expect(onClose).toHaveBeenCalledOnce()
  view.rerender(sheet(<SheetHead title="Lamp" />))
  expect(handle()).toBeNull()
  act(() => preview.screenReader.set(false))
})

const Icon = () => null
const ThemeName = () => <Text>{useTheme().name}</Text>

function Page({name}: {name: string}) {
  const [action] = useState(() => ({icon: Icon, label: `Add to ${name}`, onPress() {}}))
  useSheetAction(action)
  return <SheetHead title={name} />
}

test('only the page on top speaks to the head, and the one below speaks again after it', () => {
  const onBack = vi.fn()
  const onClose = vi.fn()
  const sheet = (deep: boolean) =>
    stage(
      <MirvakSheet open label="Shop" onClose={onClose} onBack={deep ? onBack : undefined}>
        <SheetPageActive active={!deep}>
          <Page name="Orders" />
        </SheetPageActive>
        {deep && <Page name="Order 7" />}
      </MirvakSheet>,
    )
  const view = render(sheet(true))
  expect(screen.getByRole('heading').textContent).toBe('Order 7')
  fireEvent.click(screen.getByRole('button', {name: 'Back'}))
  expect(onBack).toHaveBeenCalledOnce()
  view.rerender(sheet(false))
  expect(screen.getByRole('heading').textContent).toBe('Orders')
  expect(screen.getByRole('button', {name: 'Add to Orders'})).toBeTruthy()
  fireEvent.click(screen.getByRole('button', {name: 'Close'}))
  expect(onClose).toHaveBeenCalledOnce()
})

test('sheet pages outside a sheet hand their title and action to the host', () => {
  const onTitle = vi.fn()
  const onAction = vi.fn()
  render(
    <SheetHeadBridge onTitle={onTitle} onAction={onAction}>
      <Page name="Orders" />
    </SheetHeadBridge>,
  )
  expect(onTitle).toHaveBeenLastCalledWith('Orders')
  expect(onAction).toHaveBeenLastCalledWith(expect.objectContaining({label: 'Add to Orders'}))
})

test('a dusk sheet is dark in a light app', () => {
  render(
    stage(
      <>
        <ThemeName />
        <MirvakSheet open label="Table" tone="dusk" onClose={() => {}}>
          <ThemeName />
        </MirvakSheet>
      </>,
    ),
  )
  expect(screen.getByText('light')).toBeTruthy()
  expect(screen.getByText('dark')).toBeTruthy()
})

test('only a section title that comes first drops its rule', () => {
  const title = <SheetSectionTitle title="First" />
  const row = <SheetRow label="Row" />
  const edges = (children: ReactNode) =>
    [onTheEdge(children)].flat().map(child => (child as {props?: {edge?: boolean}}).props?.edge)
  expect(edges([<SheetHead key="h" title="Shop" />, title, title])).toEqual([
    undefined,
    true,
    undefined,
  ])
  expect(edges([row, title])).toEqual([undefined, undefined])
})

test('a switch row is one switch, and a disabled one stays as it is', () => {
  const onChange = vi.fn()
  const row = (disabled: boolean) => (
    <SheetSwitchRow label="Alerts" value={false} disabled={disabled} onChange={onChange} />
  )
  const view = render(row(true))
  fireEvent.click(screen.getByRole('switch'))
  expect(onChange).not.toHaveBeenCalled()
  view.rerender(row(false))
  fireEvent.click(screen.getByRole('switch', {name: 'Alerts'}))
  expect(onChange.mock.calls).toEqual([[true]])
})

test('rows without a mark keep its room where another row has one', () => {
  const boxes = (icons: boolean) => {
    const {container} = render(
      stage(
        <SheetGroup>
          <SheetRow label="One" />
          {icons ? <SheetRow label="Two" icon={Icon} /> : null}
          <SheetRow label="Three" />
        </SheetGroup>,
      ),
    )
    const counts = [...container.querySelectorAll('[aria-label]')].map(row => row.childElementCount)
    cleanup()
    return counts
  }
  expect(boxes(true)).toEqual([2, 2, 2])
  expect(boxes(false)).toEqual([1, 1])
})

test('a picker of chips tells what is chosen', () => {
  const onPick = vi.fn()
  const options = [
    {value: 1, label: 'One'},
    {value: 2, label: 'Two'},
  ]
  render(stage(<SheetChips label="Guests" options={options} value={2} onPick={onPick} />))
  const [one, two] = screen.getAllByRole('button')
  expect(two.getAttribute('aria-selected')).toBe('true')
  fireEvent.click(one)
  expect(onPick).toHaveBeenCalledWith(1)
})

test('a sheet asks before it closes over something unsaved; going back loses the top page alone', async () => {
  const onBack = vi.fn()
  const onClose = vi.fn()
  const form = {title: 'Name', onSave() {}}
  const sheet = (isTop: boolean, saving = false, open = true) =>
    stage(
      <>
        <MirvakSheet open={open} label="Shop" onBack={onBack} onClose={onClose}>
          <SheetPageActive active={isTop}>
            <SheetEditor {...form} dirty={false} unsaved saving={saving} />
          </SheetPageActive>
        </MirvakSheet>
        <GlobalAlertHost />
      </>,
    )
  const answer = async (name: string) => {
    fireEvent.click(await screen.findByRole('button', {name}))
    await waitFor(() => expect(screen.queryByRole('alertdialog')).toBeNull())
  }
  const view = render(sheet(true))
  act(() => void preview.back())
  await answer('Keep writing')
  expect(onBack).not.toHaveBeenCalled()
  act(() => void preview.back())
  await answer('Discard')
  expect(onBack).toHaveBeenCalledOnce()
  onBack.mockClear()

  // Nobody can discard any more what is on its way.
  view.rerender(sheet(true, true))
  act(() => void preview.back())
  await answer('Wait')
  act(() => void preview.back())
  await answer('Leave')
  expect(onBack).toHaveBeenCalledOnce()

  view.rerender(sheet(false))
  act(() => void preview.back())
  expect(onBack).toHaveBeenCalledTimes(2)
  // A link from outside asks for each thing that it does.
  act(() => {
    closeLayers('link')
    closeLayers('step')
  })
  await answer('Discard')
  expect(onClose).toHaveBeenCalledOnce()

  // The page of a push waits until the sheet has gone. Of two, the second one counts.
  const openPage = vi.fn()
  const openFirst = vi.fn()
  act(() => expect(closeLayers('link', undefined, openPage)).toBe(false))
  await answer('Keep writing')
  act(() => void closeLayers('link', undefined, openFirst))
  act(() => void closeLayers('link', undefined, openPage))
  await answer('Discard')
  expect(openPage).not.toHaveBeenCalled()
  view.rerender(sheet(false, false, false))
  await waitFor(() => expect(openPage).toHaveBeenCalledOnce())
  expect(openFirst).not.toHaveBeenCalled()

  // Saved before the answer, the sheet has gone by itself.
  view.rerender(sheet(true, true))
  await screen.findByRole('dialog')
  act(() => void closeLayers('link', undefined, openPage))
  view.rerender(stage(<GlobalAlertHost />))
  await answer('Leave')
  await waitFor(() => expect(openPage).toHaveBeenCalledTimes(2))
})

test('an editor offers to save what has changed, once', () => {
  const editor = (dirty: boolean, saving: boolean) =>
    stage(
      <SheetEditor title="Name" saveLabel="Publish" dirty={dirty} saving={saving} onSave={() => {}}>
        <Text>Form</Text>
      </SheetEditor>,
    )
  const view = render(editor(false, true))
  expect(screen.queryByTestId('sheetSave')).toBeNull()
  view.rerender(editor(true, false))
  expect(screen.getByTestId('sheetSave').textContent).toBe('Publish')
  view.rerender(editor(true, true))
  const save = screen.getByTestId('sheetSave')
  expect([save.textContent, save.getAttribute('aria-disabled')]).toEqual(['Saving…', 'true'])
})
