import {fetchWithin} from '@/base/fetch-within'
import {METRICS_API_HOST} from '@/env'
import {kindOf} from '@/lib/errors/kinds'
import {Logger} from '@/logger'
import {onAppStateChange} from '@/platform/app-state'

const logger = Logger.create(Logger.Context.Metric)
const FLUSH_EVERY = 10_000

interface MetricEvent {
  time: number
  event: string
  payload: Record<string, unknown>
  metadata: Record<string, unknown>
}

/** Gathers events and posts them in batches. An event is sent at most twice, and never fails its caller. */
export class MetricsClient {
  maxBatchSize = 100
  started = false
  queue: MetricEvent[] = []
  /** Events of batches that were lost on the way, waiting for one more try. */
  failedQueue: MetricEvent[] = []
  flushInterval: ReturnType<typeof setInterval> | undefined

  start() {
    if (this.started) return
    this.started = true
    this.flushInterval = setInterval(() => this.flush(), FLUSH_EVERY)
    onAppStateChange(state => (state === 'active' ? this.retryFailedLogs() : this.flush()))
  }

  track(event: string, payload: Record<string, unknown>, metadata: Record<string, unknown> = {}) {
    if (!METRICS_API_HOST) return
    this.start()
    const entry = {time: Date.now(), event, payload, metadata}
    this.queue.push(entry)
    logger.debug(`event: ${event}`, entry)
    if (this.queue.length > this.maxBatchSize) this.flush()
  }

  flush() {
    const events = this.queue.splice(0)
    if (events.length) void this.sendBatch(events)
  }

  retryFailedLogs() {
    const events = this.failedQueue.splice(0)
    if (events.length) void this.sendBatch(events, true)
  }

  private async sendBatch(events: MetricEvent[], isRetry = false) {
    logger.debug(`sendBatch: ${events.length}`, {isRetry})
    try {
      const check = async (answer: Response) => {
        if (answer.ok) return
        const text = await answer.text().catch(() => 'Unknown error')
        throw Object.assign(new Error(text), {status: answer.status})
      }
      await fetchWithin(`${METRICS_API_HOST}/t`, check, {
        method: 'POST',
        headers: {'Content-Type': 'application/json'},
        body: JSON.stringify({events}),
        keepalive: true,
      })
    } catch (e) {
      // A refused batch is kept for one more try, like a lost one.
      if (!kindOf(e)) {
        logger.error('Failed to send metrics', {safeMessage: String(e)})
      } else if (!isRetry) {
        this.failedQueue.push(...events)
      }
    }
  }
}

export const metrics = new MetricsClient()
