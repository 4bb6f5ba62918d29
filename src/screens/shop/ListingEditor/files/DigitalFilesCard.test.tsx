import {fireEvent, render, screen, waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'

const pickDocument = vi.fn()
vi.mock('@/platform/documents', () => ({pickDocument}))
const uploadDigitalAsset = vi.fn(async () => ({grantsBackfilled: 3}))
vi.mock('@/lib/trade/api/uploads', async load => ({
  ...(await load<object>()),
  uploadDigitalAsset,
}))
const said: string[] = []
vi.mock('@/state/shell/toasts', () => ({
  show: (text: string) => void said.push(text),
  showError: (_: unknown, text: string) => void said.push(text),
}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {GlobalAlertHost} = await import('@/components/Alert/Alert')
const persisted = await import('@/state/persisted')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {DigitalFilesCard} = await import('./DigitalFilesCard')

afterEach(closeApp)
afterAll(() => sandbox.close())

function Page() {
  useBackend()
  return (
    <>
      <DigitalFilesCard productId="glaze-notes" />
      <GlobalAlertHost />
    </>
  )
}

const press = async (label: string) => {
  const button = await screen.findByLabelText(label)
  await waitFor(() => expect(button.getAttribute('aria-disabled')).not.toBe('true'))
  fireEvent.click(button)
}
const isSaid = (text: RegExp) => waitFor(() => expect(said.at(-1)).toMatch(text))
const sent = (method: string) =>
  sandbox.requests.filter(one => one.method === method && one.path.includes('digital-assets'))

test('a file goes to those who paid before, and is not taken from them without a question', async () => {
  await persisted.init()
  await persisted.write('session', {accounts: []})
  render(
    <App>
      <Page />
    </App>,
  )
  const data = [{id: 'glaze-notes-file', fileName: 'glaze-notes.pdf', size: 10, grantCount: 0}]
  sandbox.faults.next('*/digital-assets', {body: {success: true, data}, times: 9})
  await signIn(sandbox.accounts.amina)
  await screen.findByText('glaze-notes.pdf')

  // The list is older than the sales: the shop knows better.
  await press('Remove glaze-notes.pdf')
  await press('Remove')
  await screen.findByText(/^Buyers have this file/)
  await press('Cancel')
  sandbox.faults.clear()

  pickDocument.mockResolvedValueOnce({uri: 'blob:x', name: 'film.mov', size: 30 * 1_048_576})
  await press('Add a file')
  await isSaid(/30\.0 MB/)
  pickDocument.mockRejectedValueOnce(new Error('no picker'))
  await press('Add a file')
  await isSaid(/could not be opened/)
  expect(uploadDigitalAsset).not.toHaveBeenCalled()
  pickDocument.mockResolvedValueOnce({uri: 'blob:x', name: 'cobalt.txt'})
  await press('Add a file')
  await isSaid(/^3 earlier buyers have/)

  await screen.findByText(/130 buyers have it$/)
  await press('Remove glaze-notes.pdf')
  await screen.findByText(/^130 buyers have “glaze-notes.pdf”/)
  await press('Remove anyway')
  await waitFor(() => expect(screen.queryByText('glaze-notes.pdf')).toBeNull())
  expect(sent('DELETE').map(({query}) => query.force)).toEqual([undefined, 'true'])

  // It arrives, and nobody hears so: whoever chooses it once more has it once.
  uploadDigitalAsset.mockRejectedValueOnce(new TypeError('Failed to fetch'))
  sandbox.faults.next('*/digital-assets', {drop: true, times: 99})
  pickDocument.mockResolvedValue({uri: 'blob:x', name: 'blue.txt'})
  await press('Add a file')
  await isSaid(/could not be added|network/)
  sandbox.faults.clear()
  const blue = [{id: 'blue', fileName: 'blue.txt', size: 10, grantCount: 0}]
  sandbox.faults.next('*/digital-assets', {body: {success: true, data: blue}, times: 99})
  await press('Add a file')
  await isSaid(/^The file is added/)
  expect(uploadDigitalAsset).toHaveBeenCalledTimes(2)
})
