import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {Agent} from '@/atproto/agent'
import type {Interaction} from '@/atproto/lexicon/feed'
import {DISCOVER} from '@/lib/feeds/api/descriptor'
import {createReporter} from './reporter'

const call = vi.fn(async (..._args: unknown[]) => ({}))
const metric = vi.fn()
const reporterOf = (feedDescriptor: string) =>
  createReporter({
    agent: {call, hasSession: true} as unknown as Agent,
    did: 'did:web:feeds.test',
    feedDescriptor,
    metric,
    log: () => {},
  })

const interaction = (event: string, more: Partial<Interaction> = {}): Interaction => ({
  item: 'at://post',
  event: `app.zudi.feed.defs#${event}`,
  ...more,
})
const sent = () =>
  call.mock.calls.map(([, body]) => (body as {interactions: Interaction[]}).interactions)

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
})
afterEach(() => {
  vi.useRealTimers()
})

test('a batch goes to the generator ten seconds after its first interaction', () => {
  const {report} = reporterOf('feedgen|at://x')
  const seen = interaction('interactionSeen', {feedContext: 'a|b|"c"', reqId: 'r'})
  report(seen, seen)
  vi.advanceTimersByTime(9000)
  report(seen, seen)
  report({...seen}, seen)
  const bare = interaction('interactionLike')
  report(bare, bare)
  expect(call).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1000)
  expect(sent()).toEqual([[seen, {...bare, feedContext: '', reqId: ''}]])
  expect(call.mock.calls[0]).toMatchObject([
    'app.zudi.feed.sendInteractions',
    {},
    {headers: {'atproto-proxy': 'did:web:feeds.test#zudi_fg'}},
  ])
  vi.advanceTimersByTime(60_000)
  expect(call).toHaveBeenCalledOnce()
})

test('only the discover feeds learn of clicks and shares', () => {
  for (const feed of ['feedgen|at://x', DISCOVER]) {
    const {report, flush} = reporterOf(feed)
    for (const event of ['clickthroughItem', 'interactionShare', 'requestLess']) {
      report({}, interaction(event))
    }
    flush()
  }
  expect(sent().map(batch => batch.length)).toEqual([1, 3])
  const {report, flush} = reporterOf('feedgen|at://x')
  report({}, interaction('clickthroughItem'))
  flush()
  expect(call).toHaveBeenCalledTimes(2)
})

test('figures are recorded at once, then summed up for 45 seconds', () => {
  const {report, flush} = reporterOf(DISCOVER)
  for (const event of ['interactionSeen', 'interactionSeen', 'clickthroughEmbed', 'requestMore']) {
    report({}, interaction(event, {reqId: String(Math.random())}))
    flush()
  }
  const recorded = () => metric.mock.calls.map(([name, {count}]) => `${name} ${count}`)
  expect(recorded()).toEqual(['feed:seen 1'])
  vi.advanceTimersByTime(45_000)
  expect(recorded().slice(1)).toEqual(['feed:clickthrough 1', 'feed:seen 1'])
})
