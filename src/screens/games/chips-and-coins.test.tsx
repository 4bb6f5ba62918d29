import {QueryClientProvider} from '@tanstack/react-query'
import {fireEvent, render, renderHook, screen, waitFor} from '@testing-library/react'
import type {ReactNode} from 'react'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {Outlet, Provider as PortalProvider} from '@/components/Portal/Portal'
import type {TableOpening} from '@/lib/mariass/match/opening'
import {preview} from '@/platform/preview'
import {SafeAreaProvider} from '@/platform/safe-area'
import type {KeptTable} from '@/state/mariass/table'
import {WebSocket} from '../../../sandbox/http/ws'
import {startSandbox} from '../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('expo-linear-gradient', () => ({LinearGradient: () => null}))
vi.mock('@/platform/audio-player', () => ({}))
vi.mock('@react-navigation/native', async load => ({
  ...(await load<object>()),
  useIsFocused: () => true,
  useNavigation: () => ({isFocused: () => true, addListener: () => () => {}}),
}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, APPLICATION_ID: 'com.mirvak.games'}
globalThis.WebSocket = WebSocket as never
const persisted = await import('@/state/persisted')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const {getCachedPurse} = await import('@/state/games/queries/purse-cache')
const {getRecentGame, setRecentGame} = await import('@/state/games/recent')
const {useStakesOn} = await import('@/state/games/looks')
const {mariassStore} = await import('@/state/mariass/store')
const {keepTable} = await import('@/state/mariass/table')
const {OpenTables} = await import('../mariass/lobby/OpenTables')
const {OnlineTable} = await import('../mariass/online/OnlineTable')
const {useStakesPaid} = await import('@/state/mariass/online/useStakesPaid')
const {GamesStoreScreen} = await import('./store/GamesStoreScreen')

const {mariassTables: tables, chips} = sandbox
const {amina} = sandbox.accounts

beforeEach(() => {
  preview.store = 'buy'
  tables.pace = 0.01
})
afterEach(closeApp)
afterAll(() => sandbox.close())

function Player({children}: {children: ReactNode}) {
  useBackend()
  return useStakesOn() && children
}

/** A view of the games edition, for somebody who has chips. */
async function open(view: ReactNode) {
  await persisted.init()
  await persisted.write('session', {accounts: []})
  render(
    <GestureHandlerRootView>
      <App>
        <SafeAreaProvider>
          <PortalProvider>
            <Player>{view}</Player>
            <Outlet />
          </PortalProvider>
        </SafeAreaProvider>
      </App>
    </GestureHandlerRootView>,
  )
  await signIn(amina)
}

const sitDown = (opening: TableOpening) =>
  open(
    <OnlineTable
      opening={opening}
      me={amina.did}
      avatar={undefined}
      onLeave={() => {}}
      onTaken={() => {}}
      onHouse={() => {}}
      onAnew={() => {}}
    />,
  )
const TABLE = {kind: 'create', rules: {target: 51}, name: '', private: false} as const

test('who comes for coins sees at once what the app store asks for them', async () => {
  await open(<GamesStoreScreen route={{params: {coins: true}}} />)
  await screen.findByText('MAD 49.90')
})

test('what everybody has is in use where the purse names no look, and not for sale', async () => {
  sandbox.faults.next('/api/v1/games/purse', {without: 'equipped', times: 9})
  await open(<GamesStoreScreen route={{}} />)
  await screen.findByLabelText('Classic, In use')
  sandbox.faults.clear()
})

test('a look that is sold for coins alone costs coins, and one without a price is not for sale', async () => {
  sandbox.faults.next('/api/v1/games/purse/catalog', {without: 'chips'})
  await open(<GamesStoreScreen route={{}} />)
  const {textContent} = await screen.findByTestId('look-felt.royal')
  expect(textContent).toMatch(/coins$/)
  expect(screen.queryByText(/^0 chips/)).toBeNull()
})

test('an open table says what a seat there costs', async () => {
  tables.all.get('TEA34')!.opening.stake = 500
  await open(<OpenTables onOpen={() => {}} />)
  const table = await screen.findByTestId('mariassOpen-TEA34')
  expect(table.textContent).toContain('Stake: 500 chips')
})

test('the purse follows the stakes, and who can’t pay the next one hears of it', async () => {
  await sitDown({...TABLE, stake: 100})
  fireEvent.click(await screen.findByTestId('mariassStart'))
  await waitFor(() => expect(getCachedPurse(queryClient, amina.did)?.chips).toBe(1100))

  const table = tables.tableOf(amina.did)!
  table.phase = 'over'
  chips.chestOf(amina.did).chips = 0
  table.start()
  await screen.findByTestId('mariassChipsShort')
})

test.each([
  ['who was there as the match began', ['waiting amina', 'playing amina', 'over amina'], true],
  ['who only watched then', ['waiting', 'playing', 'playing amina', 'over amina'], false],
  ['who came by a link since, or from another phone', ['playing amina', 'over amina'], undefined],
  ['who comes back to a kept seat', ['playing amina', 'over amina'], true, {code: 'TEA34'}],
  [
    'who comes back to a seat taken in the middle of a match',
    ['playing amina', 'over amina'],
    false,
    {code: 'TEA34', playing: true, stake: 0},
  ],
  [
    'who comes back to a match that another phone may have begun',
    ['playing amina', 'over amina'],
    undefined,
    {code: 'TEA34', playing: true},
  ],
  ['who came late, in the next match', ['playing amina', 'over amina', 'playing amina'], true],
  [
    'who left their own match for this one',
    ['playing amina MINT42', 'playing amina'],
    false,
    {code: 'MINT42'},
  ],
])('the stake of %s', (_, told, isPaid, kept?: KeptTable) => {
  keepTable(kept ?? null)
  const tableOf = (news: string) => {
    const [phase, seated, code = 'TEA34'] = news.split(' ')
    const seats = seated ? [{person: {did: amina.did}}] : []
    return {code, stake: 100, phase, seats}
  }
  const wrapper = ({children}: {children: ReactNode}) => (
    <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
  )
  const {result, rerender} = renderHook(
    ({news}) => useStakesPaid(news ? tableOf(news) : null, amina.did),
    {wrapper, initialProps: {news: ''}},
  )
  for (const news of told) rerender({news})
  expect(result.current).toBe(isPaid)
})

test('a seat is forgotten once the service knows that it was left, and not before', async () => {
  const kept = () => mariassStore.get(['table'])
  await sitDown(TABLE)
  await screen.findByTestId('mariassStart')
  const {code} = tables.tableOf(amina.did)!
  tables.cut(amina.did)
  await screen.findByText(/^The connection to the table is lost/)
  fireEvent.click(screen.getByTestId('tableLobbyBack'))
  await screen.findByText('You left the table')
  expect(kept()).toMatchObject({code, owner: amina.did, playing: false})

  closeApp()
  await sitDown({kind: 'join', code})
  await screen.findByTestId('mariassStart')
  fireEvent.click(screen.getByTestId('tableLobbyBack'))
  await screen.findByText('You left the table')
  expect(kept()).toBeUndefined()
})

test('nothing leads to a table that is gone, and what leads to another one stays', async () => {
  const keep = (code: string) => {
    keepTable({code})
    setRecentGame({game: 'mariass', params: {code}, did: amina.did})
  }
  keep('GONE9')
  await sitDown({kind: 'join', code: 'GONE9'})
  await screen.findByText('This table is no longer there')
  await waitFor(() =>
    expect([mariassStore.get(['table']), getRecentGame()]).toEqual([undefined, undefined]),
  )

  closeApp()
  keep('TEA34')
  await sitDown({kind: 'join', code: 'GONE9'})
  await screen.findByText('This table is no longer there')
  expect(mariassStore.get(['table'])).toEqual({code: 'TEA34'})
  expect(getRecentGame()?.params).toEqual({code: 'TEA34'})
})

test('friends hear that the owner has gone, and find another table', async () => {
  const table = tables.all.get('TEA34')!
  const {owner} = table.opening
  table.opening.owner = sandbox.accounts.youssef.did
  await sitDown({kind: 'join', code: 'TEA34'})
  await screen.findByText('The owner of the table starts the match')
  table.leave(sandbox.accounts.youssef.did)
  await screen.findByText('The owner has left')
  fireEvent.click(screen.getByTestId('mariassQuick'))
  await waitFor(() => expect(table.people()).toEqual([]))
  table.opening.owner = owner
})

test.each([
  ['friends wait for whoever opened their table', true, 'The owner of the table starts the match'],
  ['a public one starts by itself', false, /^It starts with four people/],
])('where nobody tells whose a table is, %s', async (_, isPrivate, words) => {
  const table = tables.all.get('TEA34')!
  const view = table.view.bind(table)
  table.view = () => ({...view(), owner: undefined, private: isPrivate})
  await sitDown({kind: 'join', code: 'TEA34'})
  await screen.findByText(words)
  table.view = view
})
