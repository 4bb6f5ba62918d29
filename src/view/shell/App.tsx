/*
 * Holds the first render back until the start-up jobs have settled, then shows the app inside its
 * nested wrappers; a job that rejects is logged and does not keep the others from finishing.
 */
import {useEffect, useState} from 'react'
import {logger} from '@/logger'
import {setupDeviceId} from '@/state/analytics/device-id'
import {resolve as resolveGeolocation} from '@/state/device/geolocation'
import {init as initPersistedState} from '@/state/persisted'
import {beginStart} from './first-screen'
import {InnerApp} from './InnerApp'
import {Nested} from './nested'
import {TOWER} from './tower'

/** Settles whatever happens: a job that fails leaves its defaults, not a blank app. */
async function prepare() {
  // beginStart waits for the persisted state and is skipped when that fails; the other jobs do not
  // wait for either.
  const jobs = [initPersistedState().then(beginStart), resolveGeolocation(), setupDeviceId]
  for (const job of await Promise.allSettled(jobs)) {
    if (job.status === 'rejected') {
      logger.error('start-up: a job failed', {safeMessage: String(job.reason)})
    }
  }
}

export default function App() {
  const [ready, setReady] = useState(false)
  // The void keeps the promise from being returned to React, which takes an effect's return value
  // for its cleanup.
  useEffect(() => void prepare().then(() => setReady(true)), [])
  if (!ready) return null
  return (
    <Nested of={TOWER}>
      <InnerApp />
    </Nested>
  )
}
