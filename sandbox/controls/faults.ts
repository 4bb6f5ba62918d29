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
  /** Close the connection without an answer. */
  drop?: boolean
  /** Only requests of this HTTP method. */
  method?: string
  /** Only requests to this service: the same path can live on several. */
  service?: Service
}

type Pending = Fault & {matches: (path: string) => boolean; left: number}

/**
 * Makes requests fail, answer late or answer strangely. The pattern is a path, the end of a path
 * ("app.zudi.feed.getTimeline"), or a path with "*" for any text.
 */
export class Faults {
  private pending: Pending[] = []

  next(pattern: string | RegExp, fault: Fault) {
    this.pending.push({...fault, matches: matcher(pattern), left: fault.times ?? 1})
  }

  clear() {
    this.pending = []
  }

  take(service: Service, method: string, path: string): Fault | undefined {
    const found = this.pending.find(
      fault =>
        fault.matches(path) &&
        (!fault.service || fault.service === service) &&
        (!fault.method || fault.method === method),
    )
    if (found && --found.left <= 0) this.pending = this.pending.filter(fault => fault !== found)
    return found
  }
}

function matcher(pattern: string | RegExp) {
  if (typeof pattern !== 'string') return (path: string) => pattern.test(path)
  const text = pattern.replace(/[.+?^${}()|[\]\\]/g, '\\$&').replaceAll('*', '.*')
  const expression = new RegExp(pattern.startsWith('/') ? `^${text}$` : `(^|/)${text}$`)
  return (path: string) => expression.test(path)
}
