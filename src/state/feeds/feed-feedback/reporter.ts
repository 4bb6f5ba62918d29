import type {Agent} from '@/atproto/agent'
import type {Interaction} from '@/atproto/lexicon/feed'
import {type Counter, counterOf, isDiscoverFeed, THIRD_PARTY_ALLOWED_INTERACTIONS} from './events'

const SEND_AFTER_MS = 10_000
const COUNT_EVERY_MS = 45_000

interface ReporterOptions {
  agent: Agent
  /** Of the feed's generator. */
  did: string
  feedDescriptor: string
  metric: (event: string, payload: Record<string, unknown>) => void
  log: (message: string) => void
}

/**
 * Tells one feed generator, in batches, what its reader did with the posts that it served. A batch
 * that fails is lost: the generator can do without, and the reader must not wait for it.
 */
export function createReporter({agent, did, feedDescriptor, metric, log}: ReporterOptions) {
  const handled = new WeakSet<object>()
  const waiting = new Map<string, Interaction>()
  const count = createCounting(feedDescriptor, metric)
  const hearsAll = isDiscoverFeed(feedDescriptor)
  let timer: ReturnType<typeof setTimeout> | undefined

  function flush() {
    clearTimeout(timer)
    timer = undefined
    const interactions = [...waiting.values()].filter(
      ({event}) => hearsAll || THIRD_PARTY_ALLOWED_INTERACTIONS.has(event),
    )
    waiting.clear()
    // Nobody speaks for who has left the phone to somebody else.
    if (!interactions.length || !agent.hasSession) return
    const headers = {'atproto-proxy': `${did}#zudi_fg`}
    agent.call('app.zudi.feed.sendInteractions', {interactions}, {headers}).catch(() => {})
    count(interactions)
    log('flushed')
  }

  return {
    /** `source` is the object that tells of the interaction: each is taken in once. */
    report(source: object, {item, event, feedContext = '', reqId = ''}: Interaction) {
      if (handled.has(source)) return
      handled.add(source)
      const key = JSON.stringify([item, event, feedContext, reqId])
      waiting.set(key, {item, event, feedContext, reqId})
      timer ??= setTimeout(flush, SEND_AFTER_MS)
    },
    flush,
  }
}

/** Records the figures at once, then at most every 45 seconds. */
function createCounting(feed: string, metric: ReporterOptions['metric']) {
  const counts: Record<Counter, number> = {clickthrough: 0, engaged: 0, seen: 0}
  let isResting = false

  function record() {
    let hasRecorded = false
    for (const name of Object.keys(counts) as Counter[]) {
      if (!counts[name]) continue
      metric(`feed:${name}`, {count: counts[name], feed})
      counts[name] = 0
      hasRecorded = true
    }
    isResting = hasRecorded
    if (hasRecorded) setTimeout(record, COUNT_EVERY_MS)
  }

  return (interactions: Interaction[]) => {
    for (const {event} of interactions) {
      const counter = counterOf(event)
      if (counter) counts[counter]++
    }
    if (!isResting) record()
  }
}
