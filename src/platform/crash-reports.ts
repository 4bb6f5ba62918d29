import {randomUUID} from './random'
import {catchUncaught} from './uncaught-errors'

export interface CrashReportSettings {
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

/** Reports uncaught errors, and nothing else: no sessions, no trail of what the user did. */
export function startCrashReports(settings: CrashReportSettings) {
  const parts = /^(https?:\/\/)(\w+)@(.+)\/(\w+)$/.exec(settings.address)
  if (!settings.enabled || !parts) return
  const [, protocol, key, host, project] = parts
  const url = `${protocol}${host}/api/${project}/envelope/`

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
        values: [{type: error.name, value: error.message, stacktrace: {frames: framesOf(error)}}],
      },
    }
    const envelope = [{event_id, sent_at: new Date().toISOString()}, {type: 'event'}, event]
    fetch(url, {
      method: 'POST',
      headers: {
        'Content-Type': 'application/x-sentry-envelope',
        'X-Sentry-Auth': `Sentry sentry_version=7, sentry_key=${key}`,
      },
      body: envelope.map(part => JSON.stringify(part)).join('\n'),
    }).catch(() => {})
  })
}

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
