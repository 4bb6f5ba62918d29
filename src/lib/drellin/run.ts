import {between} from '@/base/between'
import {BALL_R, GRAVITY, LAND_LOCK, ORBIT_DIR, RADIUS_EASE, STEP} from './constants'
import {Drellin} from './course'
import {classify, type Grade, nextFlow, nextMultiplier, pointsFor, speedFor, tierOf} from './rules'

export type InputKind = 'tap' | 'bank' | 'ride' | 'revive'

export interface InputEntry {
  /** At the start of this tick it applies. */
  t: number
  k: InputKind
  /** The pillar that it is about. */
  p: number
}

export interface Recording {
  v: 1
  seed: number
  /** Of a daily run. */
  day?: string
  inputs: readonly InputEntry[]
  ticks: number
  pillars: number
  score: number
}

export interface Point {
  x: number
  y: number
  z: number
}

export type RunEvent =
  | {
      type: 'land'
      pillar: number
      grade: Exclude<Grade, 'miss'>
      jackpot: boolean
      checkpoint: boolean
      from: number
      to: number
      points: number
      streak: number
      at: Point
    }
  | {type: 'tier'; from: number; to: number}
  | {type: 'checkpoint'; pillar: number}
  | {type: 'miss'; pillar: number; dist: number; at: Point}
  | {type: 'bank'; amount: number}
  | {type: 'ride'; multiplier: number}
  | {type: 'revive'; pillar: number}

export interface RunResult {
  score: number
  pillars: number
  peakMultiplier: number
  bestStreak: number
}

const SLIDE = 0.3
const JUMP = 3.2
/** What is missed by so much is passed. */
const PASSED = 0.5

function smooth(x: number): number {
  if (x <= 0) return 0
  return x >= 1 ? 1 : x * x * (3 - 2 * x)
}

function copyInto(to: Point, {x, y, z}: Point) {
  to.x = x
  to.y = y
  to.z = z
}

interface Options {
  day?: string
  replay?: Pick<Recording, 'inputs'>
}

/** One play of the game. The same seed and the same inputs give the same run, tick for tick. */
export class DrellinRun {
  tick = 0
  phase: 'orbit' | 'choice' | 'fallen' = 'orbit'
  pivot = 0
  angle = 0
  speed = 0
  flow = 0
  eased = false
  multiplier = 1
  streak = 0
  bestStreak = 0
  peakMultiplier = 1
  /** What no fall can take. */
  safe = 0
  /** What rides along until it is banked. */
  pot = 0
  landed = 0
  reviveUsed = false
  checkpoint: {pillar: number; safe: number; pot: number} | null = null
  fallT = 0
  /** The ball that circles, or falls. */
  comet: Point = {x: 0, y: 0, z: 0}
  /** The ball that rests. */
  anchor: Point = {x: 0, y: 0, z: 0}
  prevComet: Point = {x: 0, y: 0, z: 0}
  prevAnchor: Point = {x: 0, y: 0, z: 0}
  lockT = LAND_LOCK
  orbitT = 0
  radiusFrom: number
  yFrom: number
  anchorFrom: {x: number; z: number}
  fallV: Point = {x: 0, y: 0, z: 0}
  /** Time that was handed in and not stepped yet. */
  acc = 0
  pending: InputKind[] = []
  events: RunEvent[] = []
  recorded: InputEntry[] = []
  replayAt = 0
  readonly drellin: Drellin
  readonly day: string | undefined
  readonly replay: readonly InputEntry[] | null

  constructor(
    readonly seed: number,
    {day, replay}: Options = {},
  ) {
    this.drellin = new Drellin(seed)
    this.day = day
    this.replay = replay?.inputs ?? null
    const {x, y, z} = this.drellin.at(0)
    this.anchorFrom = {x, z}
    this.radiusFrom = this.drellin.gap(0)
    this.yFrom = y
    this.beginOrbit(this.radiusFrom, y)
    this.place()
    this.copyPrev()
  }

  get here() {
    return this.drellin.at(this.pivot)
  }
  get target() {
    return this.drellin.at(this.pivot + 1)
  }
  get tier() {
    return tierOf(this.multiplier)
  }
  /** A fall never takes away a number that was shown as one's own. */
  get score() {
    return this.safe
  }
  get canRevive() {
    return this.phase === 'fallen' && this.checkpoint !== null && !this.reviveUsed
  }
  get canRestart() {
    return this.phase === 'fallen'
  }
  get isReplay() {
    return this.replay !== null
  }

  /** Steps as many whole ticks as the time covers. */
  update(dt: number) {
    this.acc += dt
    while (this.acc >= STEP) {
      this.step()
      this.acc -= STEP
    }
  }

  input(kind: InputKind) {
    this.pending.push(kind)
    this.recorded.push({t: this.tick, k: kind, p: this.subjectOf(kind)})
  }

  private subjectOf(kind: InputKind): number {
    if (kind === 'tap') return this.pivot + 1
    return kind === 'revive' ? (this.checkpoint?.pillar ?? 0) : this.pivot
  }

  drain(): RunEvent[] {
    const {events} = this
    if (events.length) this.events = []
    return events
  }

  result(): RunResult {
    const {safe: score, landed: pillars, peakMultiplier, bestStreak} = this
    return {score, pillars, peakMultiplier, bestStreak}
  }

  recording(): Omit<Recording, 'score'> {
    const {seed, day, recorded, tick: ticks, landed: pillars} = this
    return {v: 1, seed, ...(day !== undefined && {day}), inputs: [...recorded], ticks, pillars}
  }

  copyPrev() {
    copyInto(this.prevComet, this.comet)
    copyInto(this.prevAnchor, this.anchor)
  }

  private beginOrbit(radiusFrom: number, yFrom: number) {
    const {pivot, drellin} = this
    this.angle = pivot === 0 ? (3 * Math.PI) / 2 : drellin.angle(pivot, pivot - 1)
    this.radiusFrom = radiusFrom
    this.yFrom = yFrom
    this.orbitT = 0
    this.lockT = LAND_LOCK
    this.speed = speedFor(pivot, this.flow, this.eased)
  }

  radius(): number {
    const {radiusFrom, orbitT, drellin, pivot} = this
    return between(radiusFrom, drellin.gap(pivot), smooth(orbitT / RADIUS_EASE))
  }

  private place() {
    const {here, comet, anchor, anchorFrom, angle, orbitT} = this
    const radius = this.radius()
    const slid = smooth(orbitT / SLIDE)
    comet.x = here.x + Math.cos(angle) * radius
    comet.z = here.z + Math.sin(angle) * radius
    comet.y = between(this.yFrom, here.y, smooth(orbitT / RADIUS_EASE)) + BALL_R
    anchor.x = between(anchorFrom.x, here.x, slid)
    anchor.z = between(anchorFrom.z, here.z, slid)
    anchor.y = here.y + BALL_R
  }

  step() {
    const {replay} = this
    while (replay && this.replayAt < replay.length && replay[this.replayAt].t <= this.tick) {
      this.pending.push(replay[this.replayAt++].k)
    }
    if (this.pending.length) {
      const taken = this.pending
      this.pending = []
      for (const kind of taken) this.apply(kind)
    }
    this.copyPrev()
    if (this.phase === 'orbit') {
      this.orbitT += STEP
      this.lockT = Math.max(0, this.lockT - STEP)
      this.angle += (ORBIT_DIR * this.speed * STEP) / this.radius()
      this.place()
    } else if (this.phase === 'choice') {
      this.orbitT += STEP
      this.place()
    } else this.fall()
    this.tick++
  }

  private fall() {
    const {comet, fallV} = this
    this.fallT += STEP
    fallV.y -= GRAVITY * STEP
    comet.x += fallV.x * STEP
    comet.y += fallV.y * STEP
    comet.z += fallV.z * STEP
  }

  private apply(kind: InputKind) {
    const {phase} = this
    if (kind === 'tap') {
      if (phase === 'orbit' && this.lockT === 0) this.judge()
    } else if (kind === 'revive') {
      if (this.canRevive) this.revive()
    } else if (phase !== 'choice') return
    else if (kind === 'bank') this.bank()
    else {
      // Each gate that one has passed is a place to come back to.
      this.checkpoint = {pillar: this.pivot, safe: this.safe, pot: this.pot}
      this.phase = 'orbit'
      this.events.push({type: 'ride', multiplier: this.multiplier})
    }
  }

  private judge() {
    const {target, comet, angle, speed} = this
    const at = {...comet}
    const dx = at.x - target.x
    const dz = at.z - target.z
    const dist = Math.sqrt(dx * dx + dz * dz)
    const grade = classify(dist, target.r)
    if (grade !== 'miss') return this.land(at, grade)
    this.phase = 'fallen'
    this.fallT = 0
    this.streak = 0
    const along = ORBIT_DIR * speed
    this.fallV = {x: -Math.sin(angle) * along, y: JUMP, z: Math.cos(angle) * along}
    this.events.push({type: 'miss', pillar: target.i, dist, at})
  }

  private land(at: Point, grade: Exclude<Grade, 'miss'>) {
    const {target, here: old, multiplier: from} = this
    const {i: pillar, jackpot, checkpoint} = target
    const to = nextMultiplier(from, grade, jackpot)
    this.multiplier = to
    this.peakMultiplier = Math.max(this.peakMultiplier, to)
    this.flow = nextFlow(this.flow, grade)
    this.eased = grade === 'edge'
    this.streak = grade === 'perfect' ? this.streak + 1 : 0
    this.bestStreak = Math.max(this.bestStreak, this.streak)
    const {kept, riding} = pointsFor(to)
    this.safe += kept
    this.pot += riding
    this.landed++
    this.pivot = pillar
    this.anchorFrom = {x: at.x, z: at.z}
    this.beginOrbit(this.drellin.gap(pillar - 1), old.y)
    const {streak} = this
    const points = kept + riding
    this.events.push({
      type: 'land',
      pillar,
      grade,
      jackpot,
      checkpoint,
      from,
      to,
      points,
      streak,
      at,
    })
    this.tellTier(tierOf(from))
    if (!checkpoint) return
    this.phase = 'choice'
    this.events.push({type: 'checkpoint', pillar})
  }

  private tellTier(from: number) {
    const to = this.tier
    if (to !== from) this.events.push({type: 'tier', from, to})
  }

  private bank() {
    const {pot: amount, tier} = this
    this.safe += amount
    this.pot = 0
    this.multiplier = 1
    this.checkpoint = {pillar: this.pivot, safe: this.safe, pot: 0}
    this.phase = 'orbit'
    this.lockT = LAND_LOCK
    this.events.push({type: 'bank', amount})
    this.tellTier(tier)
  }

  private revive() {
    const {checkpoint, tier} = this
    if (!checkpoint) return
    const {pillar, safe, pot} = checkpoint
    Object.assign(this, {
      reviveUsed: true,
      pivot: pillar,
      safe,
      pot,
      multiplier: 1,
      streak: 0,
      flow: 0,
      eased: false,
      phase: 'orbit',
      fallT: 0,
    })
    const {x, y, z} = this.here
    this.anchorFrom = {x, z}
    this.beginOrbit(this.drellin.gap(pillar - 1), y)
    this.place()
    this.copyPrev()
    this.events.push({type: 'revive', pillar})
    this.tellTier(tier)
  }
}

const NOT_CLONED = new Set(['drellin', 'replay', 'recorded'])

/** The same state, to be played on without the other noticing. */
function cloneRun(run: DrellinRun): DrellinRun {
  const clone = new DrellinRun(run.seed)
  const copied = Object.entries(run)
    .filter(([name]) => !NOT_CLONED.has(name))
    .map(([name, value]) => {
      if (Array.isArray(value)) return [name, [...value]]
      return [name, typeof value === 'object' && value ? {...value} : value]
    })
  return Object.assign(clone, Object.fromEntries(copied))
}

/** How many ticks it takes until the comet is nearest to the middle of its target. */
export function ticksToCentre(run: DrellinRun, limit = 2400): number {
  const {target} = run
  const clone = cloneRun(run)
  let best = Number.POSITIVE_INFINITY
  let bestTick = -1
  for (let i = 0; i < limit; i++) {
    const dx = clone.comet.x - target.x
    const dz = clone.comet.z - target.z
    const dist = Math.sqrt(dx * dx + dz * dz)
    if (dist < best) {
      best = dist
      bestTick = i
    } else if (dist > best + PASSED && best < target.r) break
    clone.step()
  }
  return bestTick
}
