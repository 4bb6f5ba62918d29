import {afterEach, expect, test, vi} from 'vitest'
import type {Agent} from '@/atproto/agent'
import {NO_ANSWER, XrpcError} from '@/atproto/xrpc'
import {bulkWriteFollows} from '@/state/people/queries/profile/bulk-write-follows'
import {getSeedFollowDids} from './seed-follows'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const OWN = 'did:plc:me'
const people = (count: number) => Array.from({length: count}, (_, at) => `did:plc:p${at}`)

function agentWith(call: (method: string, input: {writes?: unknown[]}) => Promise<unknown>) {
  return {session: {did: OWN}, assertDid: OWN, call} as unknown as Agent
}

test('many follows go out fifty at a time, one call after the other', async () => {
  const sizes: number[] = []
  let running = 0
  const agent = agentWith(async (method, {writes}) => {
    if (method.endsWith('getFollows')) return {data: {follows: [{}]}}
    expect(running++).toBe(0)
    sizes.push(writes!.length)
    await Promise.resolve()
    running--
  })
  const uris = await bulkWriteFollows(agent, people(120))
  expect(sizes).toEqual([50, 50, 20])
  expect(uris.size).toBe(120)
  expect(uris.get('did:plc:p7')).toMatch(/^at:\/\/did:plc:me\/app\.zudi\.graph\.follow\/\w{13}$/)
})

test('a second try follows only those whom the first has not reached', async () => {
  const sizes: number[] = []
  const agent = agentWith(async (method, {writes}) => {
    if (method.endsWith('getFollows')) return {data: {follows: [{}]}}
    sizes.push(writes!.length)
    if (sizes.length === 2) throw new Error('too fast')
  })
  const followed = new Map<string, string>()
  await expect(bulkWriteFollows(agent, people(92), followed)).rejects.toThrow('too fast')
  expect(followed.size).toBe(50)
  expect((await bulkWriteFollows(agent, people(92), followed)).size).toBe(92)
  expect(sizes).toEqual([50, 42, 42])
})

test.each([
  ['no answer', new XrpcError(NO_ANSWER, 'NetworkError', '')],
  ['a gateway that gave up', new XrpcError(504, 'GatewayTimeout', '')],
])(
  'follows that were written for all that (%s) are not written by the next try',
  async (_, lost) => {
    const stored = new Set<string>()
    let isAway = true
    const agent = Object.assign(
      agentWith(async (method, {writes}) => {
        if (method.endsWith('getFollows')) return {data: {follows: [{}]}}
        for (const {rkey} of writes as {rkey: string}[]) stored.add(rkey)
        throw lost
      }),
      {
        async findRecord({rkey}: {rkey: string}) {
          if (isAway) throw lost
          return stored.has(rkey) ? {uri: '', cid: ''} : undefined
        },
      },
    )
    await expect(bulkWriteFollows(agent, people(3))).rejects.toBe(lost)
    isAway = false
    const uris = [...(await bulkWriteFollows(agent, people(3))).values()]
    expect(uris.map(uri => uri.split('/').at(-1))).toEqual([...stored])
  },
)

test('written follows count even when they can’t be read yet, unwritten ones don’t', async () => {
  vi.useFakeTimers()
  const unread = bulkWriteFollows(
    agentWith(async method => {
      if (method.endsWith('getFollows')) throw new Error('busy')
    }),
    people(1),
  )
  await vi.runAllTimersAsync()
  expect((await unread).size).toBe(1)
  const refused = agentWith(async () => {
    throw new Error('full')
  })
  await expect(bulkWriteFollows(refused, people(1))).rejects.toThrow('full')
  await expect(bulkWriteFollows({} as Agent, people(1))).rejects.toThrow('no session')
})

const answer = (body: unknown, status = 200) =>
  vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(Response.json(body, {status}))

test('the first five people that the backend names are followed, less oneself', async () => {
  answer({dids: [OWN, 7, 'amina.mirvak.test', ...people(7)]})
  expect(await getSeedFollowDids(OWN)).toEqual(people(5))
})

test('no seeds are no reason to stop', async () => {
  answer({dids: 'none'})
  expect(await getSeedFollowDids(OWN)).toEqual([])
  answer({dids: people(2)}, 500)
  expect(await getSeedFollowDids(OWN)).toEqual([])

  // An answer whose text never ends is given up, too.
  vi.useFakeTimers()
  vi.spyOn(globalThis, 'fetch').mockImplementationOnce(async (_, init) => {
    const body = new ReadableStream({
      start: stream => init?.signal?.addEventListener('abort', () => stream.error('aborted')),
    })
    return new Response(body)
  })
  const hanging = getSeedFollowDids(OWN)
  await vi.advanceTimersByTimeAsync(6000)
  expect(await hanging).toEqual([])
})
