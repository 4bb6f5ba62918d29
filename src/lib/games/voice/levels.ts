import {between} from './between'
import {entriesOf, isAudio, type StatsEntry, type StatsReport} from './stats'

/** From which level on somebody speaks, above which they go on speaking, and for how long they do below it. */
export const TALK = {on: 0.045, off: 0.02, holdMs: 600}

/** The loudest that came in, and the loudest that the own microphone hears. */
interface LevelReading {
  inbound?: number
  source?: number
}

function sideOf({type, remoteSource}: StatsEntry): keyof LevelReading | undefined {
  if (type === 'inbound-rtp') return 'inbound'
  if (type === 'media-source') return 'source'
  if (type === 'track') return remoteSource ? 'inbound' : 'source'
}

export function readLevels(report: StatsReport): LevelReading {
  const reading: LevelReading = {}
  for (const entry of entriesOf(report)) {
    const side = sideOf(entry)
    if (!side || !isAudio(entry) || !Number.isFinite(entry.audioLevel)) continue
    reading[side] = Math.max(reading[side] ?? 0, between(entry.audioLevel))
  }
  return reading
}

/** Somebody who is turned almost fully down never counts as speaking. */
const SMALLEST_GAIN = 0.05

/** How loud somebody is before they were turned down here. */
export const peerLevel = (level: number, gain: number) =>
  gain >= SMALLEST_GAIN ? between(level / gain) : 0

const QUIETEST_DB = -50
const LOUDEST_DB = -10

/** How full the ring around a face is: as the ear hears it, from barely audible to loud. */
export const ringOf = (level: number) =>
  level > 0 ? between((20 * Math.log10(level) - QUIETEST_DB) / (LOUDEST_DB - QUIETEST_DB)) : 0

/** Tells who speaks, without a flicker between two words. */
export class TalkGate {
  /** Since when those who speak were last loud. */
  private readonly loudAt = new Map<string, number>()

  step(key: string, level: number, now: number): boolean {
    const since = this.loudAt.get(key)
    if (level >= (since === undefined ? TALK.on : TALK.off)) {
      this.loudAt.set(key, now)
      return true
    }
    if (since === undefined) return false
    // A clock that is set back lets nobody talk on.
    if (Math.abs(now - since) < TALK.holdMs) return true
    this.loudAt.delete(key)
    return false
  }

  clear() {
    this.loudAt.clear()
  }
}
