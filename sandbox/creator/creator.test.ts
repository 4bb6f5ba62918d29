/*
 * Drives the creator endpoints over HTTP against one sandbox that is started once and shared by
 * the tests, so whatever a test writes is still there for the next. Each test signs in several
 * people through `as` and then plays them against each other: the owner succeeds where others get
 * 403 or 404. Where a change has to reach the network, the test leaves the creator API and reads
 * the result back through XRPC.
 */
import {afterAll, beforeAll, expect, test} from 'vitest'
import {type Sandbox, startSandbox} from '../server'
import {callsTo} from '../test-calls'

let sandbox: Sandbox
let calls: ReturnType<typeof callsTo>
beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
  calls = callsTo(sandbox)
})
afterAll(() => sandbox.close())

/**
 * The token is fetched once, and the returned function sends it with each call. Callers name a
 * method for DELETE and PATCH alone.
 */
async function as(name: string) {
  const token = await calls.backendToken(name)
  return (path: string, body?: object, method?: string) =>
    calls.ask(`/api/v1/creator${path}`, {token, body, method})
}

const inHours = (hours: number) => new Date(Date.now() + hours * 3600_000).toISOString()

test('a planned post goes out as its author would have posted it, and is settled then', async () => {
  const youssef = await as('youssef')
  const lea = await as('lea')
  const {handle, did} = sandbox.accounts.amina
  const link = 'https://darnaji.example.com/a/very/long/way/to/the/menu'
  const plan = {text: `Tea with @${handle} and @nobody.test: ${link}`, scheduled_at: inHours(20)}
  // The handler draws a new id on each run and does not read `requestKey`, so the repeat below has
  // to be answered before it gets there.
  const asked = {...plan, status: 'scheduled', requestKey: 'one'}
  const {data: post} = await youssef('/schedule/posts', asked)
  expect((await youssef('/schedule/posts', asked)).data.id).toBe(post.id)
  expect(await youssef('/schedule/posts', {...plan, scheduled_at: inHours(-1)})).toMatchObject({
    status: 400,
  })
  const place = `/schedule/posts/${post.id}`
  // Somebody else's post is answered like one that does not exist, not with 403.
  expect(await lea(place, undefined, 'DELETE')).toMatchObject({status: 404})

  const {accessJwt: token} = await calls.signIn('youssef')
  // Set after planning and before publishing, because the rules are read when the post goes out.
  // An empty list still counts as a rule and makes a threadgate.
  const rules = {
    $type: 'app.zudi.actor.defs#postInteractionSettingsPref',
    threadgateAllowRules: [],
  }
  await calls.xrpc('app.zudi.actor.putPreferences', {token, body: {preferences: [rules]}})
  // Moves the time from twenty hours ahead to now and waits until the post is out.
  await sandbox.plans.comes(post.id)
  const {data} = await youssef('/schedule/posts?status=published')
  const {uri} = data.posts.find(({id}: {id: string}) => id === post.id)
  // Post and threadgate share one record key, so the last part of the post's address finds both.
  const recordIn = (collection: string) =>
    calls.xrpc(
      `com.atproto.repo.getRecord?repo=${sandbox.accounts.youssef.did}&collection=${collection}&rkey=${uri.split('/').at(-1)}`,
    )
  const {value} = await recordIn('app.zudi.feed.post')
  expect((await recordIn('app.zudi.feed.threadgate')).value).toMatchObject({post: uri, allow: []})
  expect(value.text).toContain(`@${handle} and @nobody.test: darnaji.example.com/a/very/long/...`)
  const features = value.facets.flatMap((facet: {features: object[]}) => facet.features)
  expect(features).toMatchObject([{did}, {uri: link}])
  for (const change of [youssef(place, {text: 'No'}, 'PATCH'), youssef(place, undefined, 'DELETE')])
    expect(await change).toMatchObject({status: 409})
})

test('a channel is written by its owner, read by its members, and each reader counts once', async () => {
  const youssef = await as('youssef')
  const hugo = await as('hugo')
  const lea = await as('lea')
  const place = '/broadcast/channels/channel-youssef'
  const {data: said} = await youssef(`${place}/messages`, {text: 'Lunch!'})
  expect(await hugo(`${place}/messages`, {text: 'Mine'})).toMatchObject({status: 403})
  expect(await lea(`${place}/messages`)).toMatchObject({status: 403})
  const outside = (await lea(place)).data
  expect(outside).toMatchObject({member_count: 12, is_member: false})
  expect(outside).not.toHaveProperty('last_message_at')

  // Four reads count as one: hugo's second adds nothing, youssef owns the channel and lea is not a
  // member.
  for (const reader of [hugo, hugo, youssef, lea])
    await reader(`/broadcast/messages/${said.id}/read`, {})
  const {messages, cursor} = (await youssef(`${place}/messages`)).data
  expect([messages[0].read_count, messages.length, !!cursor]).toEqual([1, 30, true])
  await lea(`${place}/join`, {})
  expect((await lea(place)).data).toMatchObject({member_count: 13, message_count: 61})
  for (const change of [hugo(place, {name: 'Mine'}, 'PATCH'), hugo(place, undefined, 'DELETE')])
    expect(await change).toMatchObject({status: 403})
})

test('administrators alone see who asks for a badge, and decide once, on others', async () => {
  const omar = await as('omar')
  const youssef = await as('youssef')
  const list = '/verification/admin/requests'
  expect(await youssef(list)).toMatchObject({status: 403})
  const ask = {badge_type: 'business', category: 'Food & Cooking', text: 'A kitchen', link: ''}
  const {data: request} = await youssef('/verification/requests', ask)
  expect(await youssef('/verification/requests', ask)).toMatchObject({status: 409})

  const {requests, cursor} = (await omar(`${list}?status=pending`)).data
  expect([requests[0].id, requests.length, !!cursor]).toEqual([request.id, 30, true])
  // Omar's own request has to stand on this first page, or `own` is undefined and the test breaks
  // at `own.id`.
  const own = requests.find(({did}: {did: string}) => did === sandbox.accounts.omar.did)
  const review = (id: string, decision: string) =>
    omar(`${list}/${id}/review`, {decision, reason: 'Because'})
  expect(await review(own.id, 'approved')).toMatchObject({status: 403})
  const decisions = ['under_review', 'approved', 'rejected']
  const answers = []
  // One after the other, since each answer depends on the status left before it: under_review
  // keeps the request open, approved closes it, and so rejected gets 409.
  for (const decision of decisions) answers.push((await review(request.id, decision)).status)
  expect(answers).toEqual([200, 200, 409])
  const {did} = sandbox.accounts.youssef
  expect((await omar('/verification/badges', {dids: [did]})).data[did].badge_type).toBe('business')
  const {accessJwt: token} = await calls.signIn('omar')
  const profile = await calls.xrpc(`app.zudi.actor.getProfile?actor=${did}`, {token})
  expect(profile.verification.verifiedStatus).toBe('valid')
})
