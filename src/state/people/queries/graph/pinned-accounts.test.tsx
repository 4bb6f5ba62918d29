/*
 * Checks how recommended accounts are gathered and sifted, with the backend's list and the
 * network's profiles both set up in the sandbox.
 */
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp} = await import('@/state/queries/testing')
const {usePinnedAccountsQuery} = await import('./pinned-accounts')

const {amina, brahim, igor, karim, nadia} = sandbox.accounts

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

/**
 * An empty viewer stands for somebody to whom the reader has no tie.
 */
const view = ({did, handle}: {did: string; handle: string}, viewer = {}) => ({did, handle, viewer})
const asked = (method: string) => sandbox.requests.filter(({path}) => path.endsWith(method))

test('a part that fails is left out, and so is everybody whom the reader knows', async () => {
  // Sixty dids make three requests, of 25, 25 and 10; the three answers below are used in that
  // order.
  const dids = Array.from({length: 60}, (_, i) => `did:plc:pinned${i}`)
  sandbox.faults.next('app.mirvak.feed.getPinnedAccounts', {body: {dids}})
  sandbox.faults.next('app.zudi.actor.getProfiles', {
    body: {profiles: [view(amina), view(brahim, {muted: true}), view(karim)]},
  })
  sandbox.faults.next('app.zudi.actor.getProfiles', {status: 500})
  sandbox.faults.next('app.zudi.actor.getProfiles', {
    body: {
      profiles: [view(igor, {blockedBy: true}), view(nadia), view(karim, {following: 'at://x'})],
    },
  })
  const app = await openApp(amina, () => usePinnedAccountsQuery().data)
  const found = await app.find(data => data)
  // Amina is the reader, Brahim is muted and Igor blocks her. Karim comes from the first answer,
  // as the third has him as followed already.
  expect(found.map(({did}) => did)).toEqual([karim.did, nadia.did])
  const firsts = asked('getProfiles').map(({query}) => query.actors)
  expect(firsts).toEqual([0, 25, 50].map(at => dids[at]))
  // The list is asked for without the session's token.
  expect(asked('getPinnedAccounts')[0].headers.authorization).toBeUndefined()
})

test('a backend that refuses recommends nobody', async () => {
  sandbox.faults.next('app.mirvak.feed.getPinnedAccounts', {status: 503})
  const app = await openApp(amina, () => usePinnedAccountsQuery())
  // The refusal ends as an empty list and not as an error.
  expect(await app.find(({data}) => data)).toEqual([])
})
