import {isRecord} from '../http/fields'
import type {Service} from '../world/world'

export type Fault = {
  /** Answer with this status; with no `body`, a plain refusal. */
  status?: number
  /** A record goes out as JSON, a text as it is ("<html>" makes a page). */
  body?: unknown
  /** Wait before answering; alone, the answer is the usual one. */
  delayMs?: number
  /** How many requests it meets (1). */
  times?: number
  /** So many get through before it meets one. */
  after?: number
  /** Close the connection without an answer; nothing is carried out. */
  drop?: boolean
  /** Carry the request out, then close the connection without an answer. */
  lose?: boolean
  /** Send the first half of the answer, and then nothing more. */
  half?: boolean
  /** Leave this field out of the answer, wherever it stands ("embed" makes posts of plain words). */
  without?: string
  /** Only requests that ask for these: each text is part of the parameter, an empty one of any. */
  query?: Record<string, string>
  /** Only requests that say these in their body: "shipped" alone, say, of all steps of an order. */
  says?: Record<string, unknown>
  /** Only requests of this HTTP method. */
  method?: string
  /** Only requests to this service: the same path can live on several. */
  service?: Service
}

/** What a test holds back. */
type Held = {
  /** Comes when the first request has been carried out and only its answer is missing. */
  arrived: Promise<void>
  /** Sends the answer, and from now on each later one at once. */
  letGo: () => void
}

type Pending = Fault & {
  matches: (path: string) => boolean
  left: number
  /** Waits until the answer may go. */
  hold?: () => Promise<void>
}

/**
 * Makes requests fail, answer late or answer strangely. The pattern is a path, the end of a path
 * ("app.zudi.feed.getTimeline"), or a path with "*" for any text.
 */
export class Faults {
  private pending: Pending[] = []
  private held = new Set<Held>()
  /** As a backend that knows no `requestKey`: what is sent twice is done twice. */
  ignoresKeys = false
  /** As many backends write it: a list without anything in it is null. */
  emptyIsNull = false

  next(pattern: string | RegExp, fault: Fault) {
    this.add(pattern, fault)
  }

  /** Holds answers until the test lets them go. Requests are carried out at once. */
  hold(pattern: string | RegExp, fault: Fault = {}): Held {
    const arrival = Promise.withResolvers<void>()
    const leave = Promise.withResolvers<void>()
    const held = {arrived: arrival.promise, letGo: leave.resolve}
    this.held.add(held)
    this.add(pattern, fault, () => {
      arrival.resolve()
      return leave.promise
    })
    return held
  }

  /** Everything works again, and what was held goes out. */
  clear() {
    this.ignoresKeys = false
    this.emptyIsNull = false
    this.pending = []
    for (const {letGo} of this.held) letGo()
    this.held.clear()
  }

  /** What the own backend says, as it goes out. */
  written = (message: unknown) =>
    JSON.stringify(message, (_, value) =>
      this.emptyIsNull && Array.isArray(value) && !value.length ? null : value,
    )

  take(
    service: Service,
    method: string,
    path: string,
    query: Record<string, string> = {},
    body?: unknown,
  ): Pending | undefined {
    const fitting = this.pending.filter(
      fault =>
        fault.matches(path) &&
        (!fault.service || fault.service === service) &&
        (!fault.method || fault.method === method) &&
        Object.entries(fault.query ?? {}).every(([name, part]) => query[name]?.includes(part)) &&
        Object.entries(fault.says ?? {}).every(
          ([name, word]) => isRecord(body) && body[name] === word,
        ),
    )
    const found = fitting.find(fault => !fault.after)
    for (const fault of fitting) if (fault.after) fault.after--
    if (found && --found.left <= 0) this.pending = this.pending.filter(fault => fault !== found)
    return found
  }

  private add(pattern: string | RegExp, fault: Fault, hold?: Pending['hold']) {
    this.pending.push({...fault, matches: matcher(pattern), left: fault.times ?? 1, hold})
  }
}

function matcher(pattern: string | RegExp) {
  if (typeof pattern !== 'string') return (path: string) => pattern.test(path)
  const text = pattern.replace(/[.+?^${}()|[\]\\]/g, '\\$&').replaceAll('*', '.*')
  const expression = new RegExp(pattern.startsWith('/') ? `^${text}$` : `(^|/)${text}$`)
  return (path: string) => expression.test(path)
}
