const EARLY_MS = 30_000
const MOST_EARLY = 64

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

  /** Those of a call by its other side. They are handed over once. */
  take(callSessionId: string, fromDid: string, now = Date.now()) {
    const isWanted = (one: Early) =>
      one.callSessionId === callSessionId && one.fromDid === fromDid && now - one.at < EARLY_MS
    const taken = this.held.filter(isWanted)
    this.held = this.held.filter(one => one.callSessionId !== callSessionId)
    return taken.map(({candidate}) => candidate)
  }
}
