import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'
import {accumulate} from './read-all'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp} = await import('../testing')
const memberships = await import('./memberships')
const {useMyListsQuery} = await import('./my-lists')

const {amina, igor} = sandbox.accounts

afterEach(closeApp)
afterAll(() => sandbox.close())

test('adds an account to an own list and takes it out again', async () => {
  const app = await openApp(amina, () => ({
    lists: useMyListsQuery('curate').data,
    all: memberships.useDangerousListMembershipsQuery().data,
    add: memberships.useListMembershipAddMutation(),
    remove: memberships.useListMembershipRemoveMutation(),
  }))
  const [list] = await app.find(({lists}) => lists)
  const member = () => memberships.getMembership(app.now.all, list.uri, igor.did)
  await app.find(({all}) => all)
  expect(member()).toBe(false)

  const who = {listUri: list.uri, actorDid: igor.did}
  await app.now.add.mutateAsync(who)
  const uri = await app.find(() => member() || undefined)
  expect(uri).toContain(`${amina.did}/app.zudi.graph.listitem/`)

  await app.now.remove.mutateAsync({...who, membershipUri: uri})
  await app.find(() => member() === false)
})

test('a moderation list that is owned and muted stands there once', async () => {
  const app = await openApp(amina, () => useMyListsQuery('mod').data)
  const lists = await app.find(data => data)
  expect(new Set(lists.map(({uri}) => uri)).size).toBe(lists.length)
  expect(new Set(lists.map(({purpose}) => purpose))).toEqual(
    new Set(lists.length ? ['app.zudi.graph.defs#modlist'] : []),
  )
})

test('reads to the end, but not for ever', async () => {
  const pages = (last: number) => async (cursor?: string) => {
    const at = Number(cursor ?? 1)
    return {items: [at], cursor: at === last ? undefined : String(at + 1)}
  }
  expect(await accumulate(pages(3))).toEqual([1, 2, 3])
  expect(await accumulate(pages(0), 2)).toEqual([1, 2])
  expect(await accumulate(pages(0))).toHaveLength(100)
})
