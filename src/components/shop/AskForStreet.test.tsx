import {cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {useState} from 'react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const persisted = await import('@/state/persisted')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {AskForStreet, useStreet} = await import('./AskForStreet')

afterEach(() => {
  cleanup()
  closeApp()
})
afterAll(() => sandbox.close())

function Page({projectId}: {projectId?: string}) {
  useBackend()
  const street = useStreet()
  const [isOpen, setOpen] = useState(true)
  return (
    <>
      <button type="button" onClick={() => setOpen(!isOpen)}>
        Fold
      </button>
      {isOpen && <AskForStreet projectId={projectId} street={street} />}
    </>
  )
}

async function open(who: 'karim' | 'darnaji', projectId?: string) {
  await persisted.init()
  await persisted.write('session', {accounts: []})
  const page = render(
    <App>
      <Page projectId={projectId} />
    </App>,
  )
  await signIn(sandbox.accounts[who])
  return page
}

test('a street is put right, or taken back, where it was typed, also after that was folded', async () => {
  const store = sandbox.studio.openStore(sandbox.accounts.karim.did)
  await open('karim')
  await screen.findByRole('textbox')
  const fold = () => fireEvent.click(screen.getByRole('button'))
  for (const [typed, kept] of [
    ['12', '12'],
    ['12 rue du Port', '12 rue du Port'],
    ['', undefined],
  ]) {
    const field = screen.getByRole('textbox')
    fireEvent.change(field, {target: {value: typed}})
    fireEvent.blur(field)
    await waitFor(() => expect(store.address || undefined).toBe(kept))
    expect(screen.getByRole('textbox')).toBe(field)
    fold()
    expect(screen.queryByRole('textbox')).toBeNull()
    fold()
    expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe(typed)
  }
})

test('another business tells its own street, whatever the public list leaves out', async () => {
  const {did} = sandbox.accounts.darnaji
  const [restaurant] = sandbox.studio.of(did)
  const school = {...restaurant!, id: 'school', title: 'The school'}
  sandbox.studio.projects.set(school.id, school)
  sandbox.studio.openStore(did, school, {address: 'Talaa Kebira 5', city: 'Fès'})
  sandbox.faults.next('*/shops/of/*', {status: 500, times: 99})
  await open('darnaji', school.id)
  await screen.findByText(/People come to .*Talaa Kebira 5, Fès/)
  expect(screen.queryByRole('textbox')).toBeNull()
})
