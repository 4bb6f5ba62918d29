import {act, render, screen} from '@testing-library/react'
import {Text} from 'react-native'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, APPLICATION_ID: 'com.mirvak.games'}
const {BACKS} = await import('@/lib/games/look/looks')
const persisted = await import('@/state/persisted')
const {App, closeApp, openApp, signIn, useBackend} = await import('@/state/queries/testing')
const {usePutPurse} = await import('@/state/games/queries/purse')
const {LooksContext} = await import('./looks-context')
const {markStakesOff, useSeatFrame, useStakesOn, useTableLooks} = await import('./looks')

const {amina, youssef} = sandbox.accounts
afterEach(closeApp)
afterAll(() => sandbox.close())

test('a table wears what the purse says, and stakes end for good', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return {looks: useTableLooks(), stakes: useStakesOn(), put: usePutPurse()}
  })
  const first = await app.find(({looks}) => looks)
  expect(first).toEqual({frame: 'frame.none'})
  expect(app.now.stakes).toBe(true)

  const equipped = {cardBack: 'back.night', felt: 'felt.gone', frame: 'frame.gold'}
  act(() => void app.now.put({...sandbox.chips.view(amina.did), equipped}))
  const next = await app.find(({looks}) => looks?.back && looks)
  expect(next).toEqual({back: BACKS['back.night'], frame: 'frame.gold'})

  act(markStakesOff)
  expect(app.now).toMatchObject({stakes: false, looks: next})
})

function Seat({of}: {of: string}) {
  useBackend()
  return <Text>{useSeatFrame(of, of === amina.did) ?? 'bare'}</Text>
}

test('players see each other’s frames where looks are worn, and ask for none elsewhere', async () => {
  const faces = () => sandbox.requests.filter(({path}) => path.includes('/purse/of/'))
  const seats = [amina, youssef].map(({did}) => <Seat key={did} of={did} />)
  const table = (frame?: string) => (
    <App>
      <LooksContext.Provider value={frame ? {frame} : undefined}>{seats}</LooksContext.Provider>
    </App>
  )
  await persisted.init()
  await persisted.write('session', {accounts: []})
  const {rerender} = render(table())
  await signIn(amina)
  expect(await screen.findAllByText('bare')).toHaveLength(2)
  expect(faces()).toEqual([])
  rerender(table('frame.silver'))
  await screen.findByText('frame.gold')
  screen.getByText('frame.silver')
  expect(faces()).toHaveLength(1)
})
