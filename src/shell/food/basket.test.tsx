import {act, render, waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))

const sandbox = await startSandbox({port: 0})
sandbox.otherSide.stop()
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const persisted = await import('@/state/persisted')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {readFoodMenu} = await import('@/lib/food/api/requests')
const {changeFood} = await import('@/state/food/food-page')
const {HubPageProvider} = await import('@/state/shell/hub/page')
const {EatPage} = await import('./EatPage')

afterEach(closeApp)
afterAll(() => sandbox.close())

function Page({isTop}: {isTop: boolean}) {
  useBackend()
  const page = {depth: 0, isTop, back: vi.fn(), push: vi.fn(), setBackOverride: vi.fn()}
  return (
    <HubPageProvider value={page}>
      <EatPage footSpace={0} />
    </HubPageProvider>
  )
}

const stage = (isTop: boolean) => (
  <App>
    <Page isTop={isTop} />
  </App>
)

test('the basket is said when a dish comes into it, while the menu is in front', async () => {
  await persisted.init()
  await persisted.write('session', {accounts: []})
  const {rerender} = render(stage(true))
  await signIn(sandbox.accounts.amina)
  const {store: kitchen} = (await readFoodMenu('darnaji'))!
  const line = {key: 'a', productId: 'a', modifierIds: [], note: '', detail: '', currency: 'MAD'}
  const put = (qty: number) =>
    act(() =>
      changeFood({
        kitchen,
        step: {name: 'menu'},
        lines: [{...line, title: 'Harira', unit: 45, qty}],
      }),
    )
  const said = () => preview.announced.filter(words => words.startsWith('Basket'))
  put(1)
  await waitFor(() => expect(said()).toEqual([expect.stringContaining('(1)')]))
  put(2)
  await waitFor(() => expect(said()).toHaveLength(2))
  rerender(stage(false))
  put(3)
  expect(said()).toHaveLength(2)
})
