/*
 * Drives the list queries and mutations in a mounted app against a local sandbox server. Each test
 * opens the app with a hook of its own, acts through what that hook last returned, and waits until
 * the state it wants shows up. Faults planted in the sandbox spoil the next calls of one method,
 * and the log of requests tells what was really sent. The sandbox and its records are shared by
 * all tests, while the log, the faults and the app are reset around each one.
 */
import {useQueryClient} from '@tanstack/react-query'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'
import {accumulate} from './read-all'

/**
 * Port 0 asks the system for whichever port is free.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * These are imported by call and not by statement: static imports are evaluated before the first
 * line of this module's body, so their modules would load before the settings are on globalThis.
 */
const {openApp, closeApp} = await import('@/state/queries/testing')
const memberships = await import('./memberships')
const {useMyListsQuery} = await import('./my-lists')
const {useListQuery} = await import('./list')
const {getAllListMembers, useListMembersQuery} = await import(
  '@/state/lists/queries/list-members/query'
)
const {usePinnedFeedsInfos} = await import('@/state/feeds/queries/source/saved')
const {useAddSavedFeedsMutation} = await import('@/state/queries/preferences/mutations')
const {usePreferencesQuery} = await import('@/state/queries/preferences/query')
const mutations = await import('./mutations')
const {useAgent} = await import('@/state/session')

const {amina, igor, hugo, lea} = sandbox.accounts
const CURATE = 'app.zudi.graph.defs#curatelist'
const GET_LIST = 'app.zudi.graph.getList'
const APPLY = 'com.atproto.repo.applyWrites'

beforeEach(() => {
  // Emptied in place, so that whoever holds the same array goes on writing to the one that is read
  // here.
  sandbox.requests.length = 0
})
afterEach(() => {
  // A fault that no call has used up would otherwise hit the next test.
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

/**
 * Filters the log anew at each call, so a result taken earlier does not grow with later requests.
 */
const sent = (id: string) => sandbox.requests.filter(({path}) => path.endsWith(id))

const useWrites = () => ({
  agent: useAgent(),
  client: useQueryClient(),
  create: mutations.useListCreateMutation(),
  edit: mutations.useListMetadataMutation(),
  remove: mutations.useListDeleteMutation(),
  mute: mutations.useListMuteMutation(),
  add: memberships.useListMembershipAddMutation(),
  takeOut: memberships.useListMembershipRemoveMutation(),
})

test('who is put into a list stands there at once, and in its members', async () => {
  const app = await openApp(amina, () => {
    const lists = useMyListsQuery('curate').data
    return {
      ...useWrites(),
      lists,
      all: memberships.useDangerousListMembershipsQuery().data,
      members: useListMembersQuery(lists?.[0]?.uri).data?.pages.flatMap(({items}) => items),
    }
  })
  const [list] = await app.find(({lists}) => lists)
  // Gives the record's uri, false once it is known that there is none, and undefined while the
  // memberships are still loading. That is why the first check waits for both queries before it
  // expects false.
  const member = () => memberships.getMembership(app.now.all, list.uri, igor.did)
  const inMembers = () => app.now.members?.some(({subject}) => subject.did === igor.did)
  await app.find(({all, members}) => all && members)
  expect([member(), inMembers()]).toEqual([false, false])

  const who = {listUri: list.uri, actorDid: igor.did}
  await app.now.add.mutateAsync(who)
  const uri = await app.find(() => member() || undefined)
  expect(uri).toContain(`${amina.did}/app.zudi.graph.listitem/`)
  await app.find(inMembers)

  // The removal needs the uri of the record itself; list and account alone do not name it.
  await app.now.takeOut.mutateAsync({...who, membershipUri: uri})
  await app.find(() => member() === false && inMembers() === false)

  // The record is written, and only the answer was lost: nobody is offered to write a second one.
  sandbox.faults.next('com.atproto.repo.createRecord', {lose: true})
  sandbox.faults.next('com.atproto.repo.getRecord', {drop: true})
  // The mutation fails, but its error handler invalidates the memberships. They are read again
  // from the account's records, where the new one turns up.
  await expect(app.now.add.mutateAsync(who)).rejects.toThrow()
  await app.find(member)
})

test('who was just put into a list stays in it while the network does not know them yet', async () => {
  const app = await openApp(amina, () => {
    const list = useMyListsQuery('curate').data?.[0]
    const members = useListMembersQuery(list?.uri).data?.pages.flatMap(({items}) => items)
    return {...useWrites(), known: useListQuery(list?.uri).data, members}
  })
  const {known, members} = await app.find(now => now.known && now.members && now)
  if (!known || !members) throw new Error('There is no list')
  // The list as it was before the change, with the old listItemCount. Played back twice, it stands
  // for a service that has not yet taken note of the new member.
  const old = {list: known, items: members}
  sandbox.faults.next(GET_LIST, {body: old, times: 2})
  await app.now.add.mutateAsync({listUri: known.uri, actorDid: lea.did})
  // The limit tells the reads of members from those of useListQuery, which asks for 1. In the log
  // the query holds text, hence '50'.
  const readAnew = () => sent(GET_LIST).filter(({query}) => query?.limit === '50').length
  const before = readAnew()
  // The length alone would also be right if nobody had asked again, since the mutation itself adds
  // the member to what is cached. The higher count shows that a new read was sent as well.
  await app.find(() => readAnew() > before && app.now.members?.length === members.length + 1)
}, 10_000)

test('a list with as many as before is read once the network knows the last change', async () => {
  const app = await openApp(amina, () => {
    const list = useMyListsQuery('curate').data?.[0]
    const members = useListMembersQuery(list?.uri).data?.pages.flatMap(({items}) => items)
    return {...useWrites(), known: useListQuery(list?.uri).data, members}
  })
  const {list, listItem} = await app.find(({known, members}) => {
    return known && members?.[0] && {list: known, listItem: members[0]}
  })
  const who = {listUri: list.uri, actorDid: listItem.subject.did}
  const MEMBERSHIP = 'app.zudi.graph.getListsWithMembership'
  // The first answer still has the old record. With n members, taking one out expects n - 1 and
  // adding them again expects n, which is also the old number. So the size proves nothing here,
  // and the uri of the membership has to decide.
  sandbox.faults.next(MEMBERSHIP, {body: {listsWithMembership: [{list, listItem}]}})
  await app.now.takeOut.mutateAsync({...who, membershipUri: listItem.uri})
  await app.now.add.mutateAsync(who)
  // Cleared within the second that the refresh waits, so what is counted below are the reads that
  // follow both changes.
  sandbox.requests.length = 0
  const isReadAnew = () => sent(GET_LIST).some(({query}) => query?.limit === '50')
  await vi.waitFor(() => expect(isReadAnew()).toBe(true), 5000)
  // The first read gives the old uri, which is not that of the record just written; the second
  // gives the new one and ends the waiting.
  expect(sent(MEMBERSHIP)).toHaveLength(2)
}, 10_000)

test('a moderation list that is owned and muted stands there once', async () => {
  const app = await openApp(amina, () => ({...useWrites(), lists: useMyListsQuery('mod').data}))
  const purpose = 'app.zudi.graph.defs#modlist'
  const {uri} = await app.now.create.mutateAsync({purpose, name: 'Loud'})
  await app.now.mute.mutateAsync({uri, mute: true})
  await app.now.client.invalidateQueries()
  const lists = await app.find(({lists}) =>
    lists?.some(list => list.uri === uri && list.viewer?.muted) ? lists : undefined,
  )
  // The list comes both from the account's own lists and from its mutes, and is merged by uri.
  expect(lists.filter(list => list.uri === uri)).toHaveLength(1)
  expect(new Set(lists.map(list => list.purpose))).toEqual(new Set([purpose]))
})

// Beside its items, the list's own record is deleted too, at most 10 writes a call: 0 items make 1
// write, 9 make 10 in one call, and 10 make 11, split into 10 and 1.
test.each([
  [0, [1]],
  [9, [10]],
  [10, [10, 1]],
])('a list of %i goes with its items, and nothing else', async (size, calls) => {
  const app = await openApp(amina, useWrites)
  const {agent, create, remove} = app.now
  const gone = await create.mutateAsync({purpose: CURATE, name: 'Goes'})
  const kept = await create.mutateAsync({purpose: CURATE, name: 'Stays'})
  // The last row needs at least ten accounts in the sandbox; with fewer, the sizes of the calls
  // would not match.
  const people = Object.values(sandbox.accounts).slice(0, size)
  const fill = (list: string, {did}: {did: string}) =>
    agent.createRecord('app.zudi.graph.listitem', {list, subject: did})
  for (const person of people) await fill(gone.uri, person)
  await fill(kept.uri, hugo)

  await remove.mutateAsync({uri: gone.uri})
  const writes = sent(APPLY).map(({body}) => (body as {writes: {collection: string}[]}).writes)
  expect(writes.map(({length}) => length)).toEqual(calls)
  // The list's own record is the last of all writes, after its items.
  expect(writes.flat().at(-1)?.collection).toBe('app.zudi.graph.list')
  const {data} = await agent.call('com.atproto.repo.listRecords', {
    repo: amina.did,
    collection: 'app.zudi.graph.listitem',
    limit: 100,
  })
  expect(data.records.filter(({value}) => (value as {list: string}).list === gone.uri)).toEqual([])
  // The other list had an item in the same collection, which must have survived.
  expect(await getAllListMembers(agent, kept.uri)).toHaveLength(1)
  await remove.mutateAsync({uri: kept.uri})
})

test('a list that others never see is made all the same, with one record', async () => {
  const app = await openApp(amina, useWrites)
  // As many refusals as the waiting makes attempts: it gives up after the fifth, and the creation
  // still succeeds.
  sandbox.faults.next(GET_LIST, {status: 400, times: 5})
  const {uri} = await app.now.create.mutateAsync({purpose: CURATE, name: 'Late'})
  expect(sent(GET_LIST)).toHaveLength(5)
  expect(sent('com.atproto.repo.createRecord')).toHaveLength(1)

  // What ended is done once the list can't be read; what began is not.
  const unmute = async (mute: boolean) => {
    sandbox.requests.length = 0
    sandbox.faults.next(GET_LIST, {status: 400, times: 2})
    await app.now.mute.mutateAsync({uri, mute})
    // Unmuting uses only one of the two faults; the other must not reach a later call.
    sandbox.faults.clear()
    return sent(GET_LIST).length
  }
  // A list that can't be read counts as not muted. Muting therefore goes past both refusals to the
  // third answer, while unmuting is content with the first refusal.
  expect([await unmute(true), await unmute(false)]).toEqual([3, 1])
}, 30_000)

test('a list whose answer was lost is made once, though the app ended before', async () => {
  const first = await openApp(amina, useWrites)
  const list = {purpose: CURATE, name: 'Once'} as const
  sandbox.faults.next('com.atproto.repo.createRecord', {lose: true})
  sandbox.faults.next('com.atproto.repo.getRecord', {drop: true})
  await expect(first.now.create.mutateAsync(list)).rejects.toThrow()
  // What the first app kept in its hooks and query cache is gone with it, but the record it wrote
  // is still in the sandbox.
  closeApp()
  const {agent, create} = (await openApp(amina, useWrites)).now
  const named = async () => {
    const place = {repo: amina.did, collection: 'app.zudi.graph.list', limit: 100}
    const {records} = (await agent.call('com.atproto.repo.listRecords', place)).data
    return records.filter(({value}) => (value as {name: string}).name === 'Once').length
  }
  await create.mutateAsync(list)
  // The second attempt has the same purpose and name, and ends with the record of the first
  // instead of adding one.
  expect(await named()).toBe(1)
  // Whoever wants another one gets it.
  await create.mutateAsync(list)
  expect(await named()).toBe(2)
})

test('an edit keeps what it does not know, and shows everywhere', async () => {
  let uri = ''
  const app = await openApp(amina, () => ({
    ...useWrites(),
    pin: useAddSavedFeedsMutation(),
    feeds: usePreferencesQuery().data?.savedFeeds,
    pinned: usePinnedFeedsInfos().data,
    list: useListQuery(uri).data,
  }))
  const {agent, create, edit} = app.now
  const avatar = {path: `data:image/png;base64,${btoa('a picture')}`, mime: 'image/png'}
  uri = (await create.mutateAsync({purpose: CURATE, name: 'Old', description: 'Words', avatar})).uri
  // The uri is a plain variable, so React does not notice that it changed. Only a new render hands
  // it to useListQuery.
  app.redraw()
  await app.now.pin.mutateAsync([{type: 'list', value: uri, pinned: true}])
  const chip = () => app.now.pinned?.find(info => info.uri === uri)?.displayName
  await app.find(() => chip() === 'Old')

  const place = {repo: amina.did, collection: 'app.zudi.graph.list', rkey: uri.split('/').at(-1)!}
  const read = async () =>
    (await agent.call('com.atproto.repo.getRecord', place)).data.value as Record<string, unknown>
  const before = await read()
  // Puts a field into the record that the app has no notion of, past its mutations.
  await agent.call('com.atproto.repo.putRecord', {...place, record: {...before, colour: 'green'}})

  await edit.mutateAsync({uri, name: 'New'})
  // The description is gone because the edit named none, whereas the picture stays: leaving out
  // avatar means to keep it.
  expect(await read()).toEqual({
    $type: before.$type,
    purpose: CURATE,
    createdAt: before.createdAt,
    avatar: before.avatar,
    colour: 'green',
    name: 'New',
  })
  await app.find(({list}) => chip() === 'New' && list?.name === 'New')
  // Null, unlike a missing avatar, removes the picture.
  await edit.mutateAsync({uri, name: 'New', avatar: null})
  expect(await read()).not.toHaveProperty('avatar')

  await app.now.remove.mutateAsync({uri})
  // The pinned list leaves the saved feeds along with its record.
  await app.find(({feeds}) => feeds && !feeds.some(({value}) => value === uri))
})

test('what may not be written is refused before anything is asked', async () => {
  const app = await openApp(amina, useWrites)
  const theirs = `at://${lea.did}/app.zudi.graph.list/3kabc`
  // Drops what opening the app has sent, so that the log holds only what the three attempts cause.
  sandbox.requests.length = 0
  const refusals = [
    app.now.create.mutateAsync({purpose: 'app.zudi.graph.defs#referencelist', name: 'Pack'}),
    app.now.edit.mutateAsync({uri: theirs, name: 'Mine'}),
    app.now.remove.mutateAsync({uri: theirs}),
  ]
  // Waits for all three, where Promise.all would stop at the first refusal. One that went through
  // would show up below as false.
  const answers = await Promise.allSettled(refusals)
  expect(answers.map(answer => answer.status === 'rejected' && answer.reason.message)).toEqual([
    'Invalid list purpose: must be curatelist or modlist',
    'You do not own this list',
    'You do not own this list',
  ])
  expect(sandbox.requests.filter(({path}) => path.includes('com.atproto.repo'))).toEqual([])
})

test('reads to the end, but not for ever', async () => {
  // Page n holds the number n and points to n + 1, until the last. With 0 as the last there is no
  // end, since counting starts at 1: a limit of 2 gives [1, 2], and the default stops after 100
  // pages.
  const pages = (last: number) => async (cursor?: string) => {
    const at = Number(cursor ?? 1)
    return {items: [at], cursor: at === last ? undefined : String(at + 1)}
  }
  expect(await accumulate(pages(3))).toEqual([1, 2, 3])
  expect(await accumulate(pages(0), 2)).toEqual([1, 2])
  expect(await accumulate(pages(0))).toHaveLength(100)
})
