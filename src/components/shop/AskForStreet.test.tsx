import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {useState} from 'react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const persisted = await import('@/state/persisted')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {AskForStreet} = await import('./AskForStreet')

afterEach(() => {
  cleanup()
  closeApp()
})
afterAll(() => sandbox.close())

function Page({projectId}: {projectId?: string}) {
  useBackend()
  // One that was typed before another business had its own.
  const [street, setStreet] = useState(projectId ? 'Rue Souika 3' : '')
  return <AskForStreet projectId={projectId} street={street} onChange={setStreet} />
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

test('a street can be typed, and taken back, before anybody reads it', async () => {
  const store = sandbox.studio.openStore(sandbox.accounts.karim.did)
  await open('karim')
  const field = await screen.findByRole<HTMLInputElement>('textbox')
  for (const value of ['12 rue du Port', '']) {
    fireEvent.change(field, {target: {value}})
    fireEvent.blur(field)
    expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe(value)
  }
  fireEvent.change(field, {target: {value: '12'}})
  cleanup()
  await new Promise(done => setTimeout(done, 100))
  expect(store.address).toBeUndefined()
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
