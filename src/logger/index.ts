import {IS_DEV} from '@/env'
import {consoleTransport} from './console'
import {LogLevel, type Metadata, type Transport} from './entry'

export {LogLevel, type Metadata}

enum Context {
  AgeAssurance = 'age-assurance',
  DMsAgent = 'dms-agent',
  Drafts = 'drafts',
  FeedFeedback = 'feed-feedback',
  Geolocation = 'geolocation',
  Metric = 'metric',
  Notifications = 'notifications',
  PolicyUpdate = 'policy-update',
  PostSource = 'post-source',
}

const transports = new Set<Transport>()

/** Sends every entry to one more place, until the returned function is called. */
export function addTransport(transport: Transport) {
  transports.add(transport)
  return () => {
    transports.delete(transport)
  }
}

/** The app's log: short English texts with their case in the metadata. It never throws. */
export class Logger {
  static Context = Context

  static create(context?: Context, metadata: Metadata = {}) {
    return new Logger(context, metadata)
  }

  private constructor(
    private readonly context: Context | undefined,
    private readonly base: Metadata,
  ) {}

  debug(message: string | Error, metadata?: Metadata) {
    this.record(LogLevel.Debug, message, metadata)
  }

  info(message: string | Error, metadata?: Metadata) {
    this.record(LogLevel.Info, message, metadata)
  }

  warn(message: string | Error, metadata?: Metadata) {
    this.record(LogLevel.Warn, message, metadata)
  }

  error(message: string | Error, metadata?: Metadata) {
    this.record(LogLevel.Error, message, metadata)
  }

  private record(level: LogLevel, message: string | Error, metadata?: Metadata) {
    const timestamp = Date.now()
    for (const transport of transports) {
      try {
        transport(level, this.context, message, {...this.base, ...metadata}, timestamp)
      } catch {
        // A log that fails must not fail what it reports on.
      }
    }
  }
}

export const logger = Logger.create()

if (IS_DEV) addTransport(consoleTransport)
