import type {LogLevel, Metadata} from './entry'

const COLORS: Record<`${LogLevel}`, number> = {debug: 35, info: 36, log: 32, warn: 33, error: 31}
const CLOSE = '\x1b[39m'

function colored(level: LogLevel, text: string) {
  const open = `\x1b[${COLORS[level]}m`
  return open + text.replaceAll(CLOSE, CLOSE + open) + CLOSE
}

/** What JSON leaves out or can't hold (errors, big numbers, circles), as something readable. */
export function prepareMetadata(metadata: Metadata): Metadata {
  const above: object[] = []
  const plain = (value: unknown): unknown => {
    if (value instanceof Error) return value.stack ?? String(value)
    if (typeof value === 'bigint' || typeof value === 'function') return String(value)
    if (typeof value !== 'object' || value === null || value instanceof Date) return value
    if (above.includes(value)) return '[circular]'
    above.push(value)
    const copy = Array.isArray(value)
      ? value.map(plain)
      : Object.fromEntries(Object.entries(value).map(([key, item]) => [key, plain(item)]))
    above.pop()
    return copy
  }
  return plain(metadata) as Metadata
}

export function consoleTransport(
  level: LogLevel,
  context: string | undefined,
  message: string | Error,
  metadata: Metadata,
  timestamp: number,
) {
  const time = new Date(timestamp)
  const clock = [time.getHours(), time.getMinutes(), time.getSeconds()]
    .map(part => String(part).padStart(2, '0'))
    .join(':')
  let line = colored(level, clock)
  if (context) line += ` ${colored(level, `(${context})`)}`
  if (message) line += ` ${message}`
  if (Object.keys(metadata).length > 0) {
    line += ` ${JSON.stringify(prepareMetadata(metadata), null, 2)}`
  }
  console.log(line)
  if (message instanceof Error) console.log(message)
}
