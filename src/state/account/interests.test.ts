import {useQueryClient} from '@tanstack/react-query'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {useAgent} = await import('@/state/session')
const {usePreferencesQuery} = await import('@/state/queries/preferences/query')
const {getMyInterests} = await import('@/lib/assistant/api/ask-hub')
const {createInterestsSaver} = await import('./interests')

const {amina, youssef} = sandbox.accounts

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const writes = () => sandbox.requests.filter(({path}) => path.includes('putPreferences')).length

async function openSaver() {
  const app = await openApp(amina, () => {
    useBackend()
    return {
      agent: useAgent(),
      queryClient: useQueryClient(),
      tags: usePreferencesQuery().data?.interests.tags,
    }
  })
  const {agent, queryClient, tags} = await app.find(now => now.tags && now)
  const onEnd = vi.fn()
  const onSaving = vi.fn()
  const saver = createInterestsSaver({agent, queryClient, onSaving, onEnd})
  const stored = async () => (await agent.getPreferences()).interests.tags
  return {app, agent, saver, onEnd, onSaving, stored, tags: tags!}
}

test('several quick changes are saved once, everywhere, and what changes nothing is not', async () => {
  const {app, saver, onEnd, onSaving, stored, tags} = await openSaver()
  const before = writes()
  saver.choose([...tags, 'tv'])
  saver.choose([...tags].reverse())
  saver.flush()
  expect(onSaving).not.toHaveBeenCalled()

  const wanted = [...tags, 'music', 'comics']
  saver.choose([...tags, 'music'])
  saver.choose(wanted)
  await vi.waitFor(() => expect(onEnd).toHaveBeenCalled(), 8000)
  expect(onEnd.mock.calls).toEqual([[]])
  expect(onSaving.mock.calls).toEqual([[true], [false]])
  expect(writes()).toBe(before + 1)
  expect(await stored()).toEqual(wanted)
  expect(await getMyInterests()).toEqual(wanted)
  await app.find(now => now.tags?.length === wanted.length)
})

test('a refused save is told, and the next change tries again', async () => {
  const {saver, onEnd, stored, tags} = await openSaver()
  sandbox.faults.next('*/app.zudi.actor.putPreferences', {status: 500, method: 'POST'})
  const wanted = [...tags, 'nature']
  saver.choose(wanted)
  saver.flush()
  await vi.waitFor(() => expect(onEnd).toHaveBeenCalledWith(expect.any(Error)), 8000)
  expect(await stored()).toEqual(tags)
  saver.choose(wanted)
  saver.flush()
  await vi.waitFor(() => expect(onEnd).toHaveBeenLastCalledWith(), 8000)
  expect(await stored()).toEqual(wanted)
})

test('nothing that waits, or is under way, reaches the next account', async () => {
  const {app, agent, saver, onEnd, tags} = await openSaver()
  const theirs = async () => (await app.find(now => now.agent.did === youssef.did && now.tags))!
  const sent = writes()
  // It is answered when the account has changed.
  sandbox.faults.next('*/app.zudi.actor.putPreferences', {delayMs: 1500, method: 'POST'})
  saver.choose([...tags, 'politics'])
  saver.flush()
  await vi.waitFor(() => expect(writes()).toBeGreaterThan(sent))
  saver.choose([...tags, 'politics', 'dev'])
  await signIn(youssef)
  const before = await theirs()
  await new Promise(done => setTimeout(done, 2500))
  expect(agent.did).not.toBe(youssef.did)
  expect(onEnd).not.toHaveBeenCalled()
  expect(await theirs()).toEqual(before)
  expect(await getMyInterests()).not.toContain('politics')
})
