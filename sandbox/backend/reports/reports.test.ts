import {afterAll, beforeAll, expect, test} from 'vitest'
import {type Sandbox, startSandbox} from '../../server'
import {callsTo} from '../../test-calls'

let sandbox: Sandbox
let calls: ReturnType<typeof callsTo>
beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
  calls = callsTo(sandbox)
})
afterAll(() => sandbox.close())

async function as(name: string) {
  const token = await calls.backendToken(name)
  return async (path: string, body?: object) =>
    (await calls.ask(`/api/v1${path}`, {token, body})).data
}

test('plans, channels and addresses are the same wherever they are asked for', async () => {
  const amina = await as('amina')
  const {posts} = await amina('/creator/scheduled-posts')
  expect((await amina('/creator/schedule/posts')).posts).toEqual(posts)
  const {channels} = await amina('/broadcast/channels')
  expect((await amina('/creator/broadcast/channels')).channels).toEqual(channels)
  const {domains} = await amina('/store/domains')
  expect(await amina('/commerce/domains')).toEqual(domains)
  expect([posts, channels, domains].map(({length}) => length)).toEqual([4, 1, 5])
  const lea = await as('lea')
  expect((await lea('/creator/broadcast/channels?list=subscribed')).channels).toHaveLength(2)
})

test('a live tells of its invitations, its battle and its gifts', async () => {
  const amina = await as('amina')
  const youssef = await as('youssef')
  const {did} = sandbox.accounts.youssef
  const {stream} = await amina('/streams', {title: 'At the wheel', type: 'video'})
  await amina(`/streams/${stream.id}/start`, {})
  await amina(`/streams/${stream.id}/guests/invite`, {guestDid: did})
  expect((await youssef('/streaming/cohost/invites')).invites).toMatchObject([
    {streamId: stream.id, title: 'At the wheel', hostName: 'Amina Haddad'},
  ])

  const sides = {challengerStreamId: stream.id, opponentStreamId: 'stream-salma'}
  const {id} = await amina('/battles/challenge', {...sides, roundDuration: 60})
  expect(await amina('/streaming/battles/upcoming')).toMatchObject({
    opponentName: 'Salma Idrissi',
  })
  await amina(`/battles/${id}/start`, {})
  const before = await amina('/wallet/gift-income')
  await youssef('/gifts/send', {streamId: stream.id, giftId: 'lantern', quantity: 1})
  expect(await amina('/streaming/battles/live')).toMatchObject({yourScore: 100, opponentScore: 0})
  const income = await amina('/wallet/gift-income')
  expect(income.todayDiamonds - before.todayDiamonds).toBe(50)

  await amina(`/battles/${id}/end`, {})
  expect(await amina('/streaming/battles/recent')).toMatchObject({result: 'Won', yourScore: 100})
  expect(await amina('/streaming/battles/live')).toBeNull()
  await amina(`/streams/${stream.id}/stop`, {})
  expect(await amina('/streaming/recap')).toMatchObject({giftsReceived: 1, duration: '0m'})
})

test('a shop’s reports are counted from the sales that its other figures tell of', async () => {
  const amina = await as('amina')
  const {channels} = await amina('/commerce/analytics/channels?days=30')
  const live = channels.find(({source}: {source: string}) => source === 'live')
  expect((await amina('/commerce/live-shopping/recap')).totalSales).toBe(live.revenue)
  const {attributedRevenue, content} = await amina('/commerce/analytics/attribution')
  const sum = content.reduce((all: number, {revenue}: {revenue: number}) => all + revenue, 0)
  expect(attributedRevenue).toBe(sum)
})
