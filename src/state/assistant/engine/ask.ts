import {registerAccountReset} from '@/base/account-scope'
import {getCurrentState} from '@/platform/app-state'
import {askCloud} from '../cloud/ask-cloud'
import {stopStream} from '../cloud/ask-stream'
import {ensureCloudConsent} from '../consent'
import {ensureStarted} from '../model/model'
import {getEngine, noteEngine, setEngine} from '../model/state'
import {getSurface, surfaceNamesAThing} from '../surface/surface'
import {isDarija} from './darija'
import {askLocal, stopLocal} from './local'
import {needsWorld} from './needs-world'
import {type AssistantAnswer, type AssistantQuestion, noAnswer} from './question'
import {StoppedError} from './stopped'

const LONGEST_LOCAL = 600
/** These say more than why the cloud was asked. */
const OWN_REASONS = [
  'daily-limit',
  'ai-budget',
  'rate-limited',
  'photo-too-large',
  'offline',
  'refused',
  'stopped',
]

/** Why the phone may not answer by itself; null when it may. */
export function whyCloud(question: AssistantQuestion): string | null {
  const {words, cloud, source = 'ask-mirvak', images, hiddenContext, document} = question
  const {status, hot} = getEngine()
  if (cloud) return 'the surface asked for the cloud'
  if (surfaceNamesAThing(getSurface())) return 'a thing on screen'
  if (source !== 'ask-mirvak') return 'a seller surface'
  if (images?.length) return 'a picture'
  if (hiddenContext || document) return 'context to read'
  if (status === 'web') return 'web'
  if (status === 'off') return 'turned off'
  if (isDarija(words)) return 'darija'
  if (getCurrentState() === 'background') return 'app in background'
  if (status !== 'ready' && status !== 'loading') return `model ${status}`
  if (hot) return 'phone too warm'
  if (words.length > LONGEST_LOCAL) return 'long question'
  return needsWorld(words) ? 'needs tools' : null
}

let stops = 0

// An answer for an account that was left is nobody's.
registerAccountReset('assistant', () => void stopAsk())

let underway = 0

/** Somebody waits for an answer: what nobody asked for can wait. */
export const isAnswering = () => underway > 0

/** Asks the assistant. It never fails: what went wrong is told by an answer without words and cards. */
export async function ask(question: AssistantQuestion): Promise<AssistantAnswer> {
  underway++
  try {
    return await answer(question)
  } finally {
    underway--
  }
}

async function answer(question: AssistantQuestion): Promise<AssistantAnswer> {
  ensureStarted()
  const words = question.words.trim()
  if (!words) return noAnswer('cloud', 'empty')
  const before = stops
  const why = whyCloud(question)
  if (why && question.localOnly) return noAnswer('local', why)
  const local = why ? undefined : await tryLocal(question, words)
  if (local) return local
  if (question.localOnly) return noAnswer('local', 'phone failed')

  // Who stops before anything was sent keeps the words to themselves.
  const mayAsk = stops === before && (await ensureCloudConsent())
  if (stops !== before) return noAnswer('cloud', 'stopped')
  if (!mayAsk) return {...noAnswer('cloud', 'stopped'), declined: true}
  const cloud = await askCloud(question, words)
  const reason = why ?? 'phone failed'
  noteAnswer('cloud', reason)
  return OWN_REASONS.includes(cloud.reason) ? cloud : {...cloud, reason}
}

/** Nothing when the phone could not answer, and the cloud has to. */
async function tryLocal(question: AssistantQuestion, words: string) {
  try {
    const local = await askLocal(question, words)
    noteAnswer('local', local.reason)
    return local
  } catch (error) {
    if (error instanceof StoppedError) return noAnswer('local', 'stopped')
    noteEngine(`local failed: ${error instanceof Error ? error.message : error}`)
  }
}

const noteAnswer = (from: AssistantAnswer['from'], reason: string) =>
  setEngine({lastAnswer: {from, reason, at: Date.now()}})

/** Ends the answer in progress, wherever it is made. */
export async function stopAsk() {
  stops++
  stopStream()
  await stopLocal().catch(() => {})
}
