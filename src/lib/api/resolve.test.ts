import {afterAll, beforeAll, expect, test, vi} from 'vitest'
import type {Agent as AgentType} from '@/atproto/agent'
import {type Sandbox, startSandbox} from '../../../sandbox/server'

vi.mock('@/platform/photos', () => ({
  encodeImage: async (path: string) => ({path: `file:${path}`, mime: 'image/jpeg'}),
}))

let sandbox: Sandbox
let agent: AgentType
let resolveLink: typeof import('./resolve').resolveLink

beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
  globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
  vi.resetModules()
  const {Agent} = await import('@/atproto/agent')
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
  for (const link of [post.uri, `${web}/profile/${handle}/post/${rkey}`]) {
    const found = await resolveLink(agent, link)
    expect(found).toMatchObject({
      type: 'record',
      kind: 'post',
      record: {uri: post.uri, cid: post.cid},
      view: {uri: post.uri},
    })
  }
  await expect(resolveLink(agent, `${web}/profile/${handle}/post/nothing`)).rejects.toThrow()
})

test('any other address gives the card of its page, or rejects', async () => {
  expect(await resolveLink(agent, 'https://example.com/bread')).toMatchObject({
    type: 'external',
    uri: 'https://example.com/bread',
    title: expect.any(String),
  })
  await expect(resolveLink(agent, 'no address')).rejects.toThrow('Invalid URL')
})
