import {afterAll, afterEach, expect, test, vi} from 'vitest'
import type {Status} from '@/atproto/lexicon/actor'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {closeApp, openApp} = await import('@/state/queries/testing')
const {useAgent} = await import('@/state/session')
const {queryClient} = await import('@/state/queries/client')
const {removeLiveStatus, setLiveStatus, statusView, writeLiveStatus} = await import('./status')

const {amina} = sandbox.accounts
const {did} = amina
const LINK = {likelyType: 'html', url: 'https://twitch.tv/amina', title: 'Bread'} as never

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

async function open() {
  const {now: agent} = await openApp(amina, useAgent)
  const place = {repo: did, collection: 'app.zudi.actor.status', rkey: 'self'}
  const stored = async () => {
    const found = await agent.call('com.atproto.repo.getRecord', place).catch(() => undefined)
    return found?.data.value
  }
  const set = (...now: [isOn: boolean, isAgain?: boolean]) =>
    setLiveStatus(agent, queryClient, ...now)
  return {agent, stored, set}
}

test('a quick end is the last word, however slow the beginning is', async () => {
  const {stored, set} = await open()
  sandbox.faults.next('com.atproto.repo.putRecord', {delayMs: 200})
  await Promise.all([set(true), set(false)])
  expect(await stored()).toBeUndefined()
})

test('whoever leaves the account is live no longer', async () => {
  const {agent, stored, set} = await open()
  await set(true)
  const ended = set(false)
  agent.dispose()
  await ended
  expect(await stored()).toBeUndefined()
})

test('it lasts two hours, and is written over what changed meanwhile or could not be read', async () => {
  const {stored, set} = await open()
  sandbox.faults.next('com.atproto.repo.getRecord', {status: 500})
  sandbox.faults.next('com.atproto.repo.putRecord', {status: 400, body: {error: 'InvalidSwap'}})
  await set(true)
  const record = (await stored()) as Status
  expect(record.status).toBe('app.zudi.actor.status#live')
  const {expiresAt} = statusView(record)
  expect(Date.parse(expiresAt!) - Date.parse(record.createdAt)).toBe(7_200_000)
  await set(false)
})

test('a live that goes on, or ends, leaves a link that was written by hand', async () => {
  const {agent, stored, set} = await open()
  await set(true)
  const status = await writeLiveStatus(agent, did, LINK)
  expect(status.embed?.external).toMatchObject({uri: 'https://twitch.tv/amina', title: 'Bread'})
  await set(true, true)
  await set(false)
  expect(await stored()).toMatchObject({embed: {external: {uri: 'https://twitch.tv/amina'}}})
  await removeLiveStatus(agent, did)
  expect(await stored()).toBeUndefined()
})

test('a live goes on when the network doesn’t take its status', async () => {
  const {set} = await open()
  const {logger} = await import('@/logger')
  const warn = vi.spyOn(logger, 'warn').mockImplementation(() => {})
  sandbox.faults.next('com.atproto.repo.putRecord', {status: 500})
  await set(true)
  expect(warn).toHaveBeenCalledWith('live: status record not written', expect.anything())
})
