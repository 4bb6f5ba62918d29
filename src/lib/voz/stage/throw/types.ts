import type {Pose} from '../types'

/** What one stick does in a throw. */
export interface StickCue {
  seq: number
  delay: number
  kind: 'throw'
  /** In the hand. */
  bundle: Pose
  /** At rest. */
  to: Pose
  /** It falls with its bare face up. */
  bare: boolean
  spin: number
  /** Whole turns in the air. */
  turns: number
  /** The height of its flight, as a fraction of the lift. */
  arc: number
  order: number
  /** It flies in this throw; the others stay in the hand. */
  shown: boolean
  /** When it is counted, or null. */
  countAt: number | null
  /** Degrees that it turns while it slides. */
  skid: number
  /** How high the throw rises, in points. */
  lift: number
  /** Where the flight starts, as a fraction of the lift. */
  strike: number
}

/** The moments of a throw, in milliseconds from its start. */
export interface ThrowClock {
  strike: number
  firstLand: number
  lastLand: number
  settled: number
  /** How many sticks are counted. */
  bare: number
  countAt: (k: number) => number
  /** When the throw's value is called. */
  call: number
}
