import {waitFor} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {PostView} from '@/atproto/lexicon/feed'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp} = await import('@/state/queries/testing')
const {useNewsQuery, toNews} = await import('./news')
const {NEWS_ACCOUNTS} = await import('./accounts')

const FEED = '*/app.zudi.feed.getAuthorFeed'
beforeEach(() => sandbox.faults.clear())
afterEach(closeApp)
afterAll(() => sandbox.close())

test('the news of all newsrooms that can be read, the newest first', async () => {
  sandbox.faults.next(FEED, {status: 400})
  const app = await openApp(sandbox.accounts.amina, useNewsQuery)
  await waitFor(() => expect(app.now.isSuccess).toBe(true))
  const news = app.now.data!
  expect(new Set(news.map(({name}) => name)).size).toBe(1)
  expect(
    news.every(({handle, headline, link}) => NEWS_ACCOUNTS.has(handle) && headline && link),
  ).toBe(true)
  const times = news.map(({at}) => Date.parse(at))
  expect(times).toEqual([...times].sort((one, other) => other - one))
})

test('without any newsroom it is a failure, and no empty page', async () => {
  sandbox.faults.next(FEED, {status: 400, times: 20})
  const app = await openApp(sandbox.accounts.amina, useNewsQuery)
  await waitFor(() => expect(app.now.isError).toBe(true), {timeout: 5000})
})

test('what makes a line of news', () => {
  const author = {did: 'did:plc:a', handle: 'a.test'}
  const post = (text: string, embed?: unknown) =>
    ({uri: 'at://a', author, record: {text}, embed, indexedAt: '2026-01-01'}) as unknown as PostView
  const card = {
    $type: 'app.zudi.embed.external#view',
    external: {uri: 'https://a.test/1', title: ' Ferry late '},
  }
  expect(toNews({post: post('  ')})).toBeUndefined()
  expect(toNews({post: post('Bread'), reason: {$type: 'repost'} as never})).toBeUndefined()
  expect(toNews({post: post(' Bread ')})).toMatchObject({
    headline: 'Bread',
    name: 'a.test',
    link: undefined,
    at: '2026-01-01',
  })
  for (const embed of [card, {$type: 'app.zudi.embed.recordWithMedia#view', media: card}]) {
    expect(toNews({post: post('', embed)})).toMatchObject({
      headline: 'Ferry late',
      link: 'https://a.test/1',
    })
  }
})
