/*
 * Checks that the leaderboard is read again whenever it is shown, by posting a player's points to
 * a sandbox backend while the score is off the screen.
 */
import {render, screen} from '@testing-library/react'
import {Text} from 'react-native'
import {afterAll, afterEach, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const persisted = await import('@/state/persisted')
const {postGamerStats} = await import('@/lib/games/api/players')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {useLeaderboardQuery} = await import('./players')

afterEach(closeApp)
afterAll(() => sandbox.close())

function Score() {
  useBackend()
  return <Text>{useLeaderboardQuery('xp').data?.me?.score}</Text>
}

test('who has played in between finds their new points on the leaderboard', async () => {
  const told = {plays: {sig: 80}, last: {}, days: [], level: 10, streak: 0}
  await persisted.init()
  await persisted.write('session', {accounts: []})
  const {rerender} = render(<App>{<Score />}</App>)
  await signIn(sandbox.accounts.amina)
  await postGamerStats({...told, xp: 8000})
  // Only the score is taken down and App stays mounted, so the next rerender mounts the query
  // anew.
  rerender(<App>{null}</App>)
  rerender(<App>{<Score />}</App>)
  await screen.findByText('8000')
  rerender(<App>{null}</App>)
  // Posted while no score is mounted: 8100 can only come from a read at the next mount, which the
  // query's staleTime of 0 brings about.
  await postGamerStats({...told, xp: 8100})
  rerender(<App>{<Score />}</App>)
  await screen.findByText('8100')
})
