/*
 * Checks gates from the written record up to the hooks, against a sandbox server. The first tests
 * call the repository directly; the later ones render useGate, which joins both mutations, both
 * queries and the hidden replies in one tree. A new post is written before each test, so no gate
 * is carried over, and the helpers read the current postUri when they are called.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Threadgate} from '@/atproto/lexicon/feed'
import type {ThreadgateAllowUISetting} from '@/lib/posts/who-may-reply'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// Must come before the dynamic imports, so that the app's modules find the settings when they are
// evaluated.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp} = await import('@/state/queries/testing')
const {Agent} = await import('@/atproto/agent')
const {useMergedThreadgateHiddenReplies} = await import('./hidden-replies')
const {useSetThreadgateAllowMutation, useToggleReplyVisibilityMutation} = await import(
  './mutations'
)
const {useThreadgateRecordQuery, useThreadgateViewQuery} = await import('./queries')
const {getThreadgateRecord, updateThreadgateAllow, upsertThreadgate} = await import('./repository')
const rules = await import('@/lib/posts/who-may-reply')

const {amina, youssef} = sandbox.accounts
const GATE = 'app.zudi.feed.threadgate'
const agent = new Agent({service: String(sandbox.settings.MIRVAK_SERVICE)})
await agent.login({identifier: amina.handle, password: amina.password})

let postUri = ''
/**
 * These posts are never written: a gate holds only addresses, so made-up ones will do.
 */
const replyUri = (n: number) => `at://${youssef.did}/app.zudi.feed.post/3kreply${n}`
const stored = () => getThreadgateRecord({agent, postUri})
/**
 * Goes past the repository and its checks, so a test can store rules or lists of its own choosing.
 * The given fields come last and win over the defaults.
 */
const put = (record: object) =>
  agent.call('com.atproto.repo.putRecord', {
    repo: amina.did,
    collection: GATE,
    rkey: postUri.split('/').at(-1) ?? '',
    record: {$type: GATE, post: postUri, createdAt: new Date().toISOString(), ...record},
  })

beforeEach(async () => {
  postUri = (await agent.post({text: 'root'})).uri
})
afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const list = (name: string) => ({
  type: 'list' as const,
  list: `at://${amina.did}/app.zudi.graph.list/${name}`,
})
/**
 * The last two cases mix settings that exclude each other: nobody beats a mention and gives an
 * empty list, and everybody beats it and leaves the rules out.
 */
const SETTINGS: [ThreadgateAllowUISetting[], rules: string[] | undefined][] = [
  [
    [{type: 'mention'}, {type: 'following'}],
    ['mentionRule', 'followingRule'],
  ],
  [
    [{type: 'followers'}, list('a'), list('b')],
    ['followerRule', 'listRule', 'listRule'],
  ],
  [[{type: 'nobody'}, {type: 'mention'}], []],
  [[{type: 'mention'}, {type: 'everybody'}], undefined],
]

test.each(SETTINGS)('reply settings %j are written as rules', async (settings, expected) => {
  await updateThreadgateAllow({agent, postUri, allow: settings})
  const record = await stored()
  expect(record?.allow?.map(({$type}) => $type.split('#')[1])).toEqual(expected)
  // Both an empty list and undefined are falsy here. In those cases the extra mention is lost in
  // writing, so the settings can't be read back as they were given.
  const isPlain = expected?.length
  if (isPlain) expect(rules.threadgateRecordToAllowUISetting(record)).toEqual(settings)
})

test('rules of other versions are no setting, and stay in the record', async () => {
  // The cast is needed because the type knows no such rule. It must survive a change that only
  // concerns hidden replies.
  const allow = [{$type: `${GATE}#laterRule`}] as unknown as Threadgate['allow']
  expect(rules.threadgateRecordToAllowUISetting({allow})).toEqual([])
  await put({allow})
  const hide = (current: Threadgate | null) =>
    rules.mergeThreadgateRecords(current!, {hiddenReplies: [replyUri(1)]})
  await upsertThreadgate({agent, postUri}, hide)
  expect(await stored()).toMatchObject({allow, hiddenReplies: [replyUri(1)]})
})

test('a gate that can not be read, or read now, is not written over', async () => {
  const value = {$type: GATE, post: postUri, allow: 'friends'}
  const body = {uri: postUri, cid: 'bafy', value}
  // The rules are a string instead of a list, so the gate can't be read. One answer serves the
  // direct read, the other the attempted change.
  sandbox.faults.next('com.atproto.repo.getRecord', {status: 200, body, times: 2})
  expect(await stored()).toBeNull()
  const open = () => updateThreadgateAllow({agent, postUri, allow: [{type: 'everybody'}]})
  await expect(open()).rejects.toThrow(rules.InvalidInteractionSettingsError)

  await put({allow: []})
  // A failed read is tried once more, so two errors make the change fail, and the single one
  // further down is overcome.
  sandbox.faults.next('com.atproto.repo.getRecord', {status: 500, times: 2})
  await expect(open()).rejects.toMatchObject({status: 500})
  expect(await stored()).toMatchObject({allow: []})
  sandbox.faults.next('com.atproto.repo.getRecord', {status: 500})
  await open()
  // Opening the thread to everybody removes the field; the empty list stored before meant nobody.
  expect(await stored()).not.toHaveProperty('allow')
})

test('only the thread’s author writes its gate, whichever name the address has', async () => {
  // The address names the author by the handle, but the stored record has to carry the one with
  // the DID.
  const named = postUri.replace(amina.did, amina.handle)
  await updateThreadgateAllow({agent, postUri: named, allow: [{type: 'nobody'}]})
  expect(await stored()).toMatchObject({post: postUri, allow: []})
  const foreign = replyUri(1).replace(youssef.did, youssef.handle)
  const writing = updateThreadgateAllow({agent, postUri: foreign, allow: [{type: 'nobody'}]})
  await expect(writing).rejects.toThrow(rules.InvalidInteractionSettingsError)
})

const useGate = () => ({
  hidden: useMergedThreadgateHiddenReplies({threadgateRecord: undefined}),
  toggle: useToggleReplyVisibilityMutation().mutateAsync,
  setAllow: useSetThreadgateAllowMutation().mutateAsync,
  record: useThreadgateRecordQuery({postUri}).data,
  view: useThreadgateViewQuery({postUri}).data,
})

test('quick hides and shows all end up in the record', async () => {
  const app = await openApp(amina, useGate)
  const change = (n: number, action: 'hide' | 'show') =>
    app.now.toggle({postUri, replyUri: replyUri(n), action})
  // Showing a reply where no gate exists must not create one.
  await act(() => change(1, 'show'))
  expect(await stored()).toBeNull()

  // All four start without waiting for one another. If each wrote from the same old record, the
  // last would wipe out the others; applied in turn, 1, 2 and 3 are added, 2 is taken out, and 1
  // and 3 remain.
  const changes = [change(1, 'hide'), change(2, 'hide'), change(3, 'hide'), change(2, 'show')]
  await app.find(({hidden}) => hidden.size === 2)
  await act(() => Promise.all(changes))
  const record = await stored()
  expect(record?.hiddenReplies).toEqual([replyUri(1), replyUri(3)])
  expect(record).not.toHaveProperty('allow')
  await app.find(now => now.record?.hiddenReplies?.length === 2)
})

test('one gate hides only so many replies', async () => {
  // Replies 0 to 299 fill the list, so number 300 is one too many. The refusal must also undo the
  // local hide.
  await put({hiddenReplies: Array.from({length: 300}, (_, n) => replyUri(n))})
  const app = await openApp(amina, useGate)
  const hiding = app.now.toggle({postUri, replyUri: replyUri(300), action: 'hide'})
  await expect(act(() => hiding)).rejects.toThrow(rules.MaxHiddenRepliesError)
  expect(app.now.hidden.has(replyUri(300))).toBe(false)
})

test('new rules are done when written, and shown when the network has them', async () => {
  const app = await openApp(amina, useGate)
  await app.find(({view}) => view === null)
  // Fetched before the gate exists and served as the next getPosts answer, so the first poll still
  // finds no gate and has to go round again.
  const posts = await agent.call('app.zudi.feed.getPosts', {uris: [postUri]})
  sandbox.faults.next('app.zudi.feed.getPosts', {status: 200, body: posts.data})
  await act(() => app.now.setAllow({postUri, allow: [{type: 'mention'}]}))
  await app.find(({record}) => record?.allow?.length === 1)
  // The record is read from the repository and already has the rule, while the view waits for the
  // network.
  expect(app.now.view).toBeNull()
  await app.find(
    ({view}) => rules.threadgateViewToAllowUISetting(view ?? undefined)[0].type === 'mention',
  )
})
