const TELL_AGAIN_MS = 3000
const ENDS_AFTER_MS = 5000
const EXPIRES_AFTER_MS = 6000

type Timer = ReturnType<typeof setTimeout>

/** Tells the others that the user types: now and then while the keys go, and once when they rest. */
export function createTypingSignal(send: (isTyping: boolean) => void) {
  let toldAt = 0
  let rest: Timer | undefined
  return function tell(isTyping: boolean) {
    clearTimeout(rest)
    if (isTyping) {
      rest = setTimeout(() => tell(false), ENDS_AFTER_MS)
      if (Date.now() - toldAt < TELL_AGAIN_MS) return
      toldAt = Date.now()
      send(true)
    } else if (toldAt) {
      toldAt = 0
      send(false)
    }
  }
}

/** Who is typing. A phone that falls silent is forgotten. */
export class Typists {
  private readonly timers = new Map<string, Timer>()

  constructor(private readonly onChange: () => void) {}

  get dids() {
    return [...this.timers.keys()]
  }

  set(did: string, isTyping: boolean) {
    const wasTyping = this.timers.has(did)
    clearTimeout(this.timers.get(did))
    if (isTyping) {
      this.timers.set(
        did,
        setTimeout(() => this.set(did, false), EXPIRES_AFTER_MS),
      )
    } else {
      this.timers.delete(did)
    }
    if (wasTyping !== isTyping) this.onChange()
  }

  clear() {
    for (const timer of this.timers.values()) clearTimeout(timer)
    this.timers.clear()
  }
}
