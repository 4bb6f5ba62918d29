import {fetchWithin} from '@/base/fetch-within'
import {openFastStore} from './fast-store'
import {randomUUID} from './random'
import {catchUncaught} from './uncaught-errors'

interface CrashReportSettings {
  enabled: boolean
  /** `https://<key>@<host>/<project>` */
  address: string
  environment: string
  distribution: string
  release: string
  /** Errors whose text holds one of these are never reported. */
  ignoreErrors: string[]
  /** Share of the errors that are reported, 0 to 1. */
  sampleRate: number
}

const store = openFastStore('crash-reports')
const KEY = 'waiting'
/** An app that crashes at each start must not fill the phone. */
const MOST = 10

function waiting(): string[] {
  try {
    return JSON.parse(store.get(KEY) ?? '[]')
  } catch {
    return []
  }
}

const keep = (reports: string[]) => store.set(KEY, JSON.stringify(reports.slice(-MOST)))

/**
 * Reports uncaught errors, and nothing else: no sessions, no trail of what the user did. A crash ends
 * the process before anything can be sent, so each report is kept until the service has taken it.
 */
export function startCrashReports(settings: CrashReportSettings) {
  const parts = /^(https?:\/\/)(\w+)@(.+)\/(\w+)$/.exec(settings.address)
  if (!settings.enabled || !parts) return
  const [, protocol, key, host, project] = parts
  const url = `${protocol}${host}/api/${project}/envelope/`

  const send = async (report: string) => {
    try {
      const headers = {
        'Content-Type': 'application/x-sentry-envelope',
        'X-Sentry-Auth': `Sentry sentry_version=7, sentry_key=${key}`,
      }
      const status = await fetchWithin(url, answer => answer.status, {
        method: 'POST',
        headers,
        body: report,
      })
      // What was refused once is refused again.
      if (status < 500 && status !== 429) keep(waiting().filter(other => other !== report))
    } catch {}
  }
  for (const report of waiting()) void send(report)

  catchUncaught((error, fatal) => {
    const text = `${error.name}: ${error.message}`
    if (settings.ignoreErrors.some(ignored => text.includes(ignored))) return
    if (Math.random() >= settings.sampleRate) return
    const event_id = randomUUID().replaceAll('-', '')
    const event = {
      event_id,
      timestamp: Date.now() / 1000,
      platform: 'javascript',
      level: fatal ? 'fatal' : 'error',
      environment: settings.environment,
      release: settings.release,
      dist: settings.distribution,
      exception: {
        values: [{type: error.name, value: wordsOf(error), stacktrace: {frames: framesOf(error)}}],
      },
    }
    const envelope = [{event_id, sent_at: new Date().toISOString()}, {type: 'event'}, event]
    const report = envelope.map(part => JSON.stringify(part)).join('\n')
    keep([...waiting(), report])
    void send(report)
  })
}

/** Longer ones quote what they were about. */
const MOST_WORDS = 500

/** What somebody wrote, or is: quotes, addresses, accounts, tokens and numbers. */
const PRIVATE = [
  /"[^"]*"?|'[^']*'|`[^`]*`?|“[^”]*”?|«[^»]*»?/g,
  /\b(?:bearer|basic)\s+\S+/gi,
  /\S*(?:@|:\/\/|\bdid:)\S*/g,
  /[\w+/=.-]{24,}/g,
  /\+?\d[\d\s().:-]*\d|\d/g,
]

/** The engine's own words of an error, without anybody's in them. */
const wordsOf = ({message}: Error) =>
  PRIVATE.reduce((words, part) => words.replace(part, '…'), String(message).slice(0, MOST_WORDS))

/** The lines of a stack, oldest call first, in the forms that Hermes and browsers write. */
function framesOf(error: Error) {
  const line = /^\s*at (?:(.*?) \()?(?:address at )?(.*?):(\d+):(\d+)\)?$/
  return (error.stack ?? '')
    .split('\n')
    .flatMap(text => {
      const [, name, filename, lineno, colno] = line.exec(text) ?? []
      if (!filename) return []
      return {function: name ?? '?', filename, lineno: Number(lineno), colno: Number(colno)}
    })
    .reverse()
}
