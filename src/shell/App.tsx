import {useEffect, useState} from 'react'
import {isRTLLanguage} from '@/locale/direction'
import {dynamicActivate} from '@/locale/i18n'
import {logger} from '@/logger'
import {loadFaces} from '@/platform/faces'
import {setupDeviceId} from '@/state/analytics/device-id'
import {resolve as resolveGeolocation} from '@/state/device/geolocation'
import {resolveAppLanguageCode} from '@/state/language/app-language'
import {init as initPersistedState} from '@/state/persisted'
import {registerAhead} from '@/state/session/backend/register'
import {readLastActiveAccount} from '@/state/session/start'
import {beginStart} from './first-screen'
import {InnerApp} from './InnerApp'
import {nest} from './nested'
import {TOWER} from './tower'

/** What the first screen needs besides is on its way while the app is still put together. */
function begin() {
  const account = readLastActiveAccount()
  if (account) registerAhead(account)
  const language = resolveAppLanguageCode()
  void dynamicActivate(language)
  beginStart()
  loadFaces(isRTLLanguage(language))
}

/** Settles whatever happens: a job that fails leaves its defaults, not a blank app. */
async function prepare() {
  const jobs = [initPersistedState().then(begin), resolveGeolocation(), setupDeviceId]
  for (const job of await Promise.allSettled(jobs)) {
    if (job.status === 'rejected') {
      logger.error('start-up: a job failed', {safeMessage: String(job.reason)})
    }
  }
}

export default function App() {
  // It begins with the first drawing, and not after it.
  const [prepared] = useState(prepare)
  const [ready, setReady] = useState(false)
  useEffect(() => void prepared.then(() => setReady(true)), [prepared])
  if (!ready) return null
  return nest(TOWER, <InnerApp />)
}
