import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {AddressForm} from './AddressForm'
import {change, write, writeNew, writing} from './writing'

/** What was asked of the backend last; its answer comes when the test gives it. */
const backend = vi.hoisted(() => ({answer: (): void => {}}))

vi.mock('@/state/shell/toasts', () => ({show() {}, showError() {}}))
vi.mock('@/components/Alert/Alert', () => ({
  Alert: {
    alert: (_title: string, _message: string, buttons: {onPress?(): void}[]) =>
      buttons.at(-1)?.onPress?.(),
  },
}))
vi.mock('@/components/MirvakSheet', () => ({
  SHEET: {},
  SheetEditor: ({children, onSave}: PropsWithChildren<{onSave(): void}>) => (
    <>
      <button type="button" onClick={onSave}>
        Save
      </button>
      {children}
    </>
  ),
  SheetRow: ({onPress}: {onPress(): void}) => (
    <button type="button" onClick={onPress}>
      Delete
    </button>
  ),
  SheetSwitchRow: () => null,
}))
vi.mock('@/components/orders/address-form/AddressFields', () => ({AddressFields: () => null}))
vi.mock('@/components/studio-kit/Field', () => ({Field: () => null}))
vi.mock('@/state/orders/queries/addresses', () => {
  const useChange = () => ({
    mutateAsync: () =>
      new Promise<object>(resolve => {
        backend.answer = () => resolve({...ADDRESS, id: 'made'})
      }),
  })
  return {
    useSureCreateAddressMutation: useChange,
    useUpdateAddressMutation: useChange,
    useSureDeleteAddressMutation: useChange,
  }
})

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

const ADDRESS = {
  name: 'Léa',
  line1: 'Rue 1',
  city: 'Lyon',
  country: 'FR',
  phone: '0612345678',
  isDefault: false,
}
const HOME = {...ADDRESS, id: 'home'}
const WORK = {...ADDRESS, id: 'work'}

/** Opens the sheet, once more where it was open before. */
function open() {
  cleanup()
  const onDone = vi.fn()
  render(
    <I18nProvider i18n={i18n}>
      <AddressForm isFirst={false} onDone={onDone} />
    </I18nProvider>,
  )
  return onDone
}
const press = (name: string) => fireEvent.click(screen.getByText(name))
const answer = () => act(async () => backend.answer())

test('a new address that is saved while its form is opened again leaves with it', async () => {
  writeNew('FR')
  write(ADDRESS)
  const onDone = open()
  press('Save')
  writeNew('FR')
  open()
  await answer()
  expect(onDone).toHaveBeenCalled()
  writeNew('FR')
  expect(writing.get()?.draft.line1).toBe('')
})

test('what is corrected while a new address is saved changes that one', async () => {
  writeNew('FR')
  write(ADDRESS)
  const onDone = open()
  press('Save')
  writeNew('FR')
  open()
  act(() => write({line1: 'Rue 2'}))
  await answer()
  expect(onDone).not.toHaveBeenCalled()
  expect(writing.get()).toMatchObject({saved: {id: 'made'}, draft: {line1: 'Rue 2'}})
})

test.each([
  ['Delete', HOME, WORK],
  ['Save', HOME, WORK],
  // What is typed into it by now was not saved.
  ['Save', HOME, HOME],
])('a late answer to "%s" leaves the form open for the next address', async (name, first, next) => {
  change(first)
  write({line2: 'Left'})
  const onDone = open()
  press(name)
  change(next)
  open()
  await answer()
  expect(onDone).not.toHaveBeenCalled()
})

test('an open form is empty for whoever comes to the phone, and back with its writer', () => {
  writeNew('FR')
  write({name: 'Léa'})
  open()
  act(() => void resetAccountData({left: 'did:plc:a', entered: 'did:plc:b'}))
  expect(screen.queryByText('Save')).toBeNull()
  act(() => void resetAccountData({left: 'did:plc:b', entered: 'did:plc:a'}))
  expect(screen.queryByText('Save')).not.toBeNull()
  expect(writing.get()?.draft.name).toBe('Léa')
})
