import {Hono} from 'hono'
import {afterAll, beforeAll, expect, test} from 'vitest'
import {type Sandbox, startSandbox} from '../server'
import {callsTo} from '../test-calls'
import {answerAnew, onceForEachKey} from './once'
import {signToken} from './tokens'

let sandbox: Sandbox
let calls: ReturnType<typeof callsTo>
beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
  calls = callsTo(sandbox)
})
afterAll(() => sandbox.close())

const PATH = '/api/v1/playlists'

/** A seller of playlists: each call makes one, unless its key is known. */
async function maker(name: string) {
  const {did, handle, accessJwt} = await calls.signIn(name)
  const body = {did, handle, accessJwt}
  const token = (await calls.ask('/api/v1/users/register', {body})).data.token
  return {
    make: async (requestKey: string, more = {}) => {
      const reply = await calls.ask(PATH, {token, body: {requestKey, ...more}})
      return reply.data?.id as string | undefined
    },
    count: async () => (await calls.ask(`${PATH}?did=${did}`, {token})).data.length,
  }
}

test('one key makes one thing, for each account, also at the same time', async () => {
  const amina = await maker('amina')
  const youssef = await maker('youssef')
  const had = [await amina.count(), await youssef.count()]
  const [first, again] = await Promise.all([amina.make('a'), amina.make('a')])
  expect(first).toBeTruthy()
  expect(again).toBe(first)
  expect(await amina.make('a')).toBe(first)
  expect(await youssef.make('a')).not.toBe(first)
  expect(await amina.make('b')).not.toBe(first)
  expect([await amina.count(), await youssef.count()]).toEqual([had[0] + 2, had[1] + 1])
})

test('what was made while its answer was lost is found by the next try', async () => {
  const leila = await maker('leila')
  sandbox.faults.next(PATH, {lose: true})
  await expect(leila.make('bowl')).rejects.toThrow()
  expect(await leila.count()).toBe(1)
  expect(await leila.make('bowl')).toBeTruthy()
  expect(await leila.count()).toBe(1)
})

test('a refusal makes nothing, so its key is free', async () => {
  const omar = await maker('omar')
  for (const fault of [{status: 503}, {drop: true}, {body: {success: false}}]) {
    sandbox.faults.next(PATH, fault)
    expect(await omar.make('x').catch(() => undefined)).toBeUndefined()
  }
  expect(await omar.count()).toBe(0)
  expect(await omar.make('x')).toBeTruthy()
})

test('an answer is held until it may go; its request is carried out before', async () => {
  const salma = await maker('salma')
  const held = sandbox.faults.hold(PATH, {method: 'POST'})
  let answer: string | undefined
  const asked = salma.make('x').then(id => {
    answer = id
  })
  await held.arrived
  expect(await salma.count()).toBe(1)
  expect(answer).toBeUndefined()
  held.letGo()
  await asked
  expect(answer).toBeTruthy()
})

test('a family may answer a known key anew', async () => {
  let payments = 0
  let isPaid = false
  const app = new Hono().use(onceForEachKey()).post('/pay', c => {
    payments++
    answerAnew(c, again => again.json({paid: isPaid}))
    return c.json({paid: isPaid})
  })
  const pay = async (token: string) => {
    const headers = {'content-type': 'application/json', authorization: `Bearer ${token}`}
    const body = JSON.stringify({requestKey: 'k'})
    return (await app.request('/pay', {method: 'POST', headers, body})).json()
  }
  const token = signToken({sub: 'did:plc:amina'}, 60)
  expect(await pay(token)).toEqual({paid: false})
  isPaid = true
  expect(await pay(token)).toEqual({paid: true})
  expect(payments).toBe(1)
  // Whoever may no longer ask gets no stored answer.
  await pay(signToken({sub: 'did:plc:amina'}, -1))
  expect(payments).toBe(2)
})
