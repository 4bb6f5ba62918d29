/*
 * Runs `resolveLink` against a sandbox server that is started once for the whole suite. The
 * settings must be in place before the code under test is loaded, so `Agent` and `resolveLink` are
 * imported in `beforeAll` and shared through variables. The cases cover links that lead to a
 * record, links that end as a web card, and the two ways in which a card can fail.
 */
import {afterAll, beforeAll, expect, test, vi} from 'vitest'
import type {Agent as AgentType} from '@/atproto/agent'
import {kindOf} from '@/lib/errors/kinds'
import {type Sandbox, startSandbox} from '../../../sandbox/server'

// Stands in for the phone's picture encoder, so a card's thumb needs no real file here.
vi.mock('@/platform/photos', () => ({
  encodeImage: async (path: string) => ({path: `file:${path}`, mime: 'image/jpeg'}),
}))

let sandbox: Sandbox
let Agent: typeof AgentType
let agent: AgentType
let resolveLink: typeof import('./resolve').resolveLink

beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
  globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
  // Clears the module cache, so the imports below evaluate their modules afresh with the sandbox
  // settings; a static import of them would run too early.
  vi.resetModules()
  Agent = (await import('@/atproto/agent')).Agent
  agent = new Agent({service: sandbox.settings.PUBLIC_APPVIEW})
  resolveLink = (await import('./resolve')).resolveLink
})
afterAll(() => sandbox.close())

test('a link to a post, a feed or a list gives its record, whoever is named in it', async () => {
  const {did, handle} = sandbox.accounts.amina
  const {data} = await agent.call('app.zudi.feed.getAuthorFeed', {actor: did, limit: 1})
  const [{post}] = data.feed
  const rkey = post.uri.split('/').pop()
  const web = sandbox.settings.ZUDI_APP_URL ?? 'https://zudi.test'
  // The same post under its network address and under its web page, which names the account by
  // handle. Both must end at the same uri and cid.
  for (const link of [post.uri, `${web}/profile/${handle}/post/${rkey}`]) {
    const found = await resolveLink(agent, link)
    expect(found).toMatchObject({
      type: 'record',
      kind: 'post',
      record: {uri: post.uri, cid: post.cid},
      view: {uri: post.uri},
    })
  }
  // A post page without a post behind it must reject, not fall back to a web card.
  await expect(resolveLink(agent, `${web}/profile/${handle}/post/nothing`)).rejects.toThrow()
})

test('any other address gives the card of its page, or rejects', async () => {
  expect(await resolveLink(agent, 'https://example.com/bread')).toMatchObject({
    type: 'external',
    uri: 'https://example.com/bread',
    title: expect.any(String),
  })
})

test('a card that can’t be had is told apart from a missing network', async () => {
  const {i18n} = await import('@lingui/core')
  // The message is translated when the error is made, so English has to be active for the text
  // compared below.
  i18n.loadAndActivate({locale: 'en', messages: {}})
  const {PUBLIC_APPVIEW, MIRVAK_SERVICE} = sandbox.settings
  const own = new Agent({service: MIRVAK_SERVICE ?? PUBLIC_APPVIEW})
  // Only the card request is dropped. `describeServer` still answers, so the error blames the page
  // and not the network.
  sandbox.faults.next('/link-meta*', {drop: true, times: 9})
  const link = 'https://example.com/bread'
  await expect(resolveLink(own, link)).rejects.toThrow('The page behind the link could not be read')
  // With this agent `describeServer` fails as well, and its failure is what `resolveLink` throws.
  const away = new Agent({service: 'http://127.0.0.1:1'})
  const failure = await resolveLink(away, link).catch(error => error)
  expect(kindOf(failure)).toBe('offline')
  sandbox.faults.clear()
})
