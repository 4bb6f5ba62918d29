export enum LogLevel {
  Debug = 'debug',
  Info = 'info',
  Log = 'log',
  Warn = 'warn',
  Error = 'error',
}

export type Metadata = Record<string, unknown>

export type Transport = (
  level: LogLevel,
  context: string | undefined,
  message: string | Error,
  metadata: Metadata,
  timestamp: number,
) => void
