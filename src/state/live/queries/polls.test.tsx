import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useActivePollQuery, useVoteMutation} = await import('./polls')

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

test('the own vote stays where the backend doesn’t tell it', async () => {
  const streamId = 'stream-khadija'
  const endsAt = new Date(Date.now() + 60_000).toISOString()
  const poll = {id: 'glaze', question: 'Which glaze?', endsAt}
  const options = ['Blue', 'Green']
  sandbox.shows.get(streamId).poll = {...poll, options, votes: new Map()}
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return {poll: useActivePollQuery(streamId).data, vote: useVoteMutation()}
  })
  await app.find(now => now.poll)

  const counted = {...poll, options: options.map((text, at) => ({text, votes: at * 7}))}
  sandbox.faults.next('*/polls/glaze/vote', {status: 200, body: {success: true}})
  sandbox.faults.next('*/polls/active', {status: 200, body: {success: true, data: counted}})
  await app.now.vote.mutateAsync({streamId, pollId: 'glaze', option: 1})
  const known = await app.find(now => now.poll?.options[1].votes === 7 && now.poll)
  expect(known).toMatchObject({myVote: 1})
})
