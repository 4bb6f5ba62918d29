const EARLY_MS = 30_000
const MOST_EARLY = 64

export const MOST_WAITING = 64

interface Early {
  callSessionId: string
  fromDid: string
  candidate: RTCIceCandidateInit
  at: number
}

/** Ways to the other phone that come before their call does. */
export class EarlyCandidates {
  private held: Early[] = []

  add(one: Omit<Early, 'at'>, now = Date.now()) {
    this.held = this.held.filter(({at}) => now - at < EARLY_MS)
    if (this.held.length < MOST_EARLY) this.held.push({...one, at: now})
  }

  /** Those of a call by its caller. They are handed over once. */
  take(callSessionId: string, fromDid: string, now = Date.now()) {
    const isWanted = (one: Early) =>
      one.callSessionId === callSessionId && one.fromDid === fromDid && now - one.at < EARLY_MS
    const taken = this.held.filter(isWanted)
    this.held = this.held.filter(one => one.callSessionId !== callSessionId)
    return taken.map(({candidate}) => candidate)
  }
}

/** Those of one call, until its connection can take them. */
export class WaitingCandidates {
  private callSessionId = ''
  private held: RTCIceCandidateInit[] = []

  /** Tells whether there was room. */
  add(callSessionId: string, candidate: RTCIceCandidateInit) {
    if (callSessionId !== this.callSessionId) {
      this.callSessionId = callSessionId
      this.held = []
    }
    if (this.held.length >= MOST_WAITING) return false
    this.held.push(candidate)
    return true
  }

  take(callSessionId: string) {
    const taken = callSessionId === this.callSessionId ? this.held : []
    this.held = []
    return taken
  }
}
