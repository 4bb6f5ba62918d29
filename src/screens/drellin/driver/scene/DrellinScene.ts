/*
 * Keeps a three.js scene in step with a run. A run is bound first, its events then set off bursts,
 * waves and shakes, and each frame lays everything out from where the run now stands. Two lanterns
 * take turns as the swinging comet and the resting anchor; which is which flips with each landing
 * event, so events must arrive in order and before the frame that shows them. Uniforms in the
 * shared set are handed to the parts when they are built and written once per frame. A ghost goes
 * through the same steps with its own pair of lanterns.
 */
import {
  Color,
  type Material,
  MathUtils,
  Mesh,
  type Object3D,
  Scene,
  Vector3,
  type WebGLRenderer,
} from 'three'
import {CHECKPOINT_EVERY, ORBIT_DIR, STEP} from '@/lib/drellin/constants'
import type {Pillar} from '@/lib/drellin/course'
import type {Ghost} from '@/lib/drellin/ghost'
import {atTier, TIER_LOOK} from '@/lib/drellin/palette'
import type {DrellinRun, Point, RunEvent} from '@/lib/drellin/run'
import {INK, makeShared, NIGHT, TIER_COLOR, TRANSFORMED} from './colors'
import {Beam, Motes, Sparks} from './light/clouds'
import {Lantern} from './light/lantern'
import {makeThread} from './light/ribbon'
import {OrbitPath, Target, Waves} from './light/rings'
import {PillarField} from './pillars/PillarField'
import {Trail} from './Trail'
import {CameraRig, damp} from './world/CameraRig'
import {World} from './world/World'

const BALL = 0.34
const GHOST = {opacity: 0.28, glow: 0.22, core: 0.2}
/**
 * Counted in pillars, between the ghost's pivot and the player's.
 */
const GHOST_SIGHT = 24
/**
 * The most seconds one frame may move the effects, so a stall doesn't make them leap.
 */
const MOST_STEP = 0.1
const SQUASH_SECONDS = 0.3
const TRAIL_WIDTH = 0.5
const THREAD_WIDTH = 0.07
const SAG = 0.4

/** Draws a run. It never changes one. */
export class DrellinScene {
  readonly scene = new Scene()
  readonly shared = makeShared()
  private run: DrellinRun | null = null
  private ghost: Ghost | null = null
  /** Which lantern swings; the other rests. */
  private swing: 0 | 1 = 0
  /**
   * The same for the ghost's lanterns, kept apart because the ghost lands at other times.
   */
  private ghostSwing: 0 | 1 = 0
  private heat = [1, 0.5]
  private squash = [0, 0]
  private tier = 0
  private time = 0
  /**
   * Brightness after a good landing, and below it the tint after a bad one. Events raise them and
   * each frame lets them die away.
   */
  private flash = 0
  private bad = 0
  private noLerp = true
  /** The tick at which the lanterns changed roles: until it is over, nothing is smoothed. */
  private jumpedAt = -1
  /**
   * Where the lanterns are drawn this frame, by lantern and not by role. These vectors and the
   * ones below are reused, so that a frame needn't allocate them.
   */
  private readonly balls = [new Vector3(), new Vector3()]
  private readonly pivotV = new Vector3()
  private readonly targetV = new Vector3()
  private readonly threadPts = Array.from({length: 12}, () => new Vector3())
  private readonly color = new Color()
  private readonly waves = new Waves()
  private readonly sparks = new Sparks()
  private readonly rig: CameraRig
  private readonly world: World
  private readonly field: PillarField
  private readonly lanterns = [0, 1].map(() => new Lantern(TIER_COLOR[0], BALL))
  private readonly trails = [new Trail(), new Trail()]
  private readonly ghosts = [0, 1].map(() => new Lantern(INK.ghost, BALL, GHOST.opacity))
  private readonly thread
  private readonly target: Target
  private readonly orbit: OrbitPath
  private readonly motes: Motes
  private readonly beam: Beam

  constructor(
    private readonly renderer: WebGLRenderer,
    width: number,
    height: number,
  ) {
    const {shared} = this
    renderer.setClearColor(NIGHT.zenith, 1)
    // A surface may have no height yet; the 1 prevents a division by zero.
    this.rig = new CameraRig(width / Math.max(1, height))
    this.world = new World(shared)
    this.field = new PillarField(shared)
    for (const {glow, group} of this.ghosts) {
      glow.uIntensity.value = GHOST.glow
      glow.uCore.value = GHOST.core
      group.visible = false
    }
    this.thread = makeThread(shared)
    this.target = new Target(shared)
    this.orbit = new OrbitPath(shared)
    this.motes = new Motes(shared)
    this.beam = new Beam(shared)
    this.scene.add(
      this.world.group,
      this.field.group,
      this.target.mesh,
      this.orbit.mesh,
      this.beam.mesh,
      this.thread.mesh,
      ...this.trails.map(({ribbon}) => ribbon.mesh),
      ...[...this.lanterns, ...this.ghosts].map(({group}) => group),
      this.waves.group,
      this.sparks.points,
      this.motes.points,
    )
    // Comes last because it writes to the rig, the sparks and the motes, which must exist by then.
    this.resize(width, height)
  }

  get camera() {
    return this.rig.camera
  }

  /**
   * Also called for the run already bound, after a revival. Lantern 0 becomes the comet again, so
   * everything kept by lantern has to start over with it: heat, squash and trails.
   */
  setRun(run: DrellinRun) {
    this.run = run
    this.swing = 0
    this.heat = [1, 0.5]
    this.squash = [0, 0]
    this.tier = run.tier
    this.flash = this.bad = 0
    this.jump(run)
    this.field.reset()
    this.trails[0].clear(run.comet)
    this.trails[1].clear(run.anchor)
    this.rig.snap()
  }

  setGhost(ghost: Ghost | null) {
    this.ghost = ghost
    this.ghostSwing = 0
    for (const {group} of this.ghosts) group.visible = false
    // Throws away events still waiting, or old landings would flip the lanterns that were just
    // reset.
    ghost?.run.drain()
  }

  resize(width: number, height: number) {
    this.rig.resize(width / Math.max(1, height))
    const pixels = this.renderer.domElement.height || height
    const half = Math.tan(MathUtils.degToRad(this.camera.fov) / 2)
    // Pixels per unit of size at distance 1, which keeps points in proportion to the picture. With
    // 1600 pixels and a field of view of 90 degrees, half is 1 and the scale 800. The fov is read
    // after the rig has been resized, so a change made there counts.
    this.sparks.u.uScale.value = this.motes.u.uScale.value = pixels / (2 * half)
  }

  /**
   * Marks this tick as one without smoothing; layoutRun lifts the mark once the run has moved past
   * it.
   */
  private jump({tick}: DrellinRun) {
    this.noLerp = true
    this.jumpedAt = tick
  }

  // What happened

  onEvents(events: readonly RunEvent[]) {
    const {run, rig, sparks, waves} = this
    // Without a run there is no place to show anything, so the events are dropped.
    if (!run) return
    for (const event of events) {
      const {anchor} = run
      switch (event.type) {
        case 'land':
          this.landed(run, event)
          break
        case 'miss':
          rig.addShake(0.5)
          this.bad = 1
          sparks.burst(event.at, 20, INK.bad, {speed: 3, up: 1, size: 0.35, life: 0.6})
          break
        case 'tier': {
          const {from, to} = event
          // Falling back a tier gets no burst; the look simply fades in render.
          if (to <= from) break
          const {x, y, z} = run.here
          waves.spawn(x, y, z, TIER_COLOR[to], 6 + 2 * to, 1.1)
          const up = {speed: 10, up: 6, gravity: 4, size: 0.55, life: 1.3}
          sparks.burst(anchor, 40 + 20 * to, TIER_COLOR[to], up)
          rig.addKick(0.5)
          break
        }
        case 'bank':
          sparks.burst(anchor, 90, INK.goldHigh, {
            speed: 3,
            up: 14,
            gravity: -2,
            size: 0.5,
            life: 1.6,
          })
          waves.spawn(anchor.x, anchor.y - 0.3, anchor.z, INK.goldHigh, 9, 1.1)
          break
        case 'ride':
          sparks.burst(anchor, 70, INK.ember, {speed: 9, up: 5, size: 0.5, life: 1.1})
          rig.addKick(0.6)
          break
        case 'revive':
          // The run goes on as the same object, but its comet and anchor have been placed anew, so
          // trails and camera must not sweep over from the old spot.
          this.setRun(run)
          waves.spawn(anchor.x, anchor.y - 0.3, anchor.z, INK.ghost, 8, 1)
          sparks.burst(anchor, 60, INK.ghost, {speed: 5, up: 8, size: 0.5, life: 1.2})
      }
    }
  }

  private landed(run: DrellinRun, event: RunEvent & {type: 'land'}) {
    const {waves, sparks, rig, field} = this
    const {grade, jackpot, checkpoint, streak, at} = event
    const {i, x, y, z, r} = run.drellin.at(event.pillar)
    const before = this.swing
    // The lantern that swung has come to rest and the other sets off. The new swinger's trail is
    // cleared at the comet, or it would draw a streak from where it was last used.
    this.swing = before ? 0 : 1
    this.squash[before] = 1
    this.trails[before].active = false
    this.trails[this.swing].active = true
    this.trails[this.swing].clear(run.comet)
    this.jump(run)
    if (grade === 'edge') {
      field.light(i, 0.45)
      this.bad = 1
      rig.addShake(0.7)
      waves.spawn(x, y, z, INK.bad, 1.6 * r, 0.45)
      sparks.burst(at, 16, INK.bad, {speed: 5, up: 2, size: 0.4, life: 0.5})
    } else {
      field.light(i, 1)
      // Quick landings add up, but only to 2.5: a jackpot on top of 0.7 would give 2.9 and is cut.
      this.flash = Math.min(2.5, this.flash + (jackpot ? 2.2 : 0.7))
      waves.spawn(x, y, z, TIER_COLOR[run.tier], 2.4 * r, 0.6)
      // A streak of 5 gives 24 sparks; from 15 on it stays at 44.
      const count = 14 + Math.min(30, 2 * streak)
      sparks.burst(at, count, INK.goldHigh, {speed: 4.5, up: 3.5, size: 0.45, life: 0.7})
      rig.addKick(jackpot ? 1 : 0.25)
    }
    if (grade === 'perfect' && jackpot) {
      waves.spawn(x, y, z, INK.goldHigh, 5, 0.8)
      waves.spawn(x, y, z, INK.gold, 9, 1.2)
      sparks.burst(at, 70, INK.goldDeep, {speed: 9, up: 11, gravity: 10, size: 0.6, life: 1.5})
    }
    if (!checkpoint) return
    waves.spawn(x, y, z, INK.goldHigh, 16, 1.6)
    sparks.burst({x, y, z}, 140, INK.goldHigh, {
      speed: 6,
      up: 16,
      gravity: 6,
      size: 0.6,
      life: 2,
      spread: r,
    })
  }

  // Each frame

  render(dt: number, draw = true) {
    // A negative time counts as 0, and 2 seconds as 0.1.
    const step = MathUtils.clamp(dt, 0, MOST_STEP)
    const {run, ghost, shared, world} = this
    this.time += step
    shared.uTime.value = this.time
    // The run is laid out first: it moves the camera, which the sky follows further down.
    if (run) this.layoutRun(run, step)
    if (ghost) this.layoutGhost(ghost)

    const goal = run?.tier ?? 0
    // The shown tier is a fraction that glides towards the real one, with a higher rate going up
    // than down. The looks are read from it, so they blend instead of switching.
    this.tier += (goal - this.tier) * damp(goal > this.tier ? 1.8 : 1.1, step)
    const look = (name: keyof typeof TIER_LOOK) => atTier(TIER_LOOK[name], this.tier)
    const transform = look('transform')
    shared.uTier.value = this.tier
    shared.uTransform.value = transform
    shared.uGlyphs.value = look('glyphs')
    shared.uFogColor.value.lerpColors(NIGHT.fog, TRANSFORMED.fog, transform)
    shared.uMistColor.value.lerpColors(NIGHT.mist, TRANSFORMED.mist, transform)
    world.skyUniforms.uStars.value = look('stars')
    world.skyUniforms.uAurora.value = look('aurora')
    this.motes.u.uAmount.value = look('motes')
    // Decay by exp gives the same result however the time is cut into frames; after 0.2 seconds
    // about half the flash is left.
    this.flash *= Math.exp(-3.5 * step)
    this.bad *= Math.exp(-4 * step)
    shared.uBallLight.value = look('ballLight') * (1 + 0.3 * this.flash)
    this.waves.update(step)
    this.sparks.update(step)
    world.follow(this.camera)
    // With draw off, everything above still moves on and only the picture is left out.
    if (draw) this.renderer.render(this.scene, this.camera)
  }

  lerpVec(out: Vector3, a: Point, b: Point, t: number): Vector3 {
    // Written into out and returned, so nothing is allocated. At t = 0 it is a, at 1 it is b, and
    // values outside that range aren't held back.
    return out.set(a.x + (b.x - a.x) * t, a.y + (b.y - a.y) * t, a.z + (b.z - a.z) * t)
  }

  /** Where the next choice waits. */
  nextGate({pivot, drellin}: DrellinRun): Pillar {
    // Rounds up to a multiple of CHECKPOINT_EVERY, so a pivot standing on a gate gets that same
    // gate. Pivot 0 counts as 1, which gives the first gate and not the start.
    return drellin.at(Math.ceil(Math.max(1, pivot) / CHECKPOINT_EVERY) * CHECKPOINT_EVERY)
  }

  private layoutRun(run: DrellinRun, dt: number) {
    const {lanterns, trails, balls, shared, swing, color} = this
    if (this.noLerp && run.tick > this.jumpedAt) this.noLerp = false
    // The run moves in whole steps, and acc is the time left over: half a STEP draws the lanterns
    // halfway between the last two ticks. Right after a landing the previous points belong to the
    // opposite roles, and blending would fling the lanterns across, so the present points are used
    // as they are.
    const between = this.noLerp ? 1 : run.acc / STEP
    const rest = swing ? 0 : 1
    this.lerpVec(balls[swing], run.prevComet, run.comet, between)
    this.lerpVec(balls[rest], run.prevAnchor, run.anchor, between)

    const lower = TIER_COLOR[Math.floor(this.tier)]
    // At 2.25 the colour is a quarter of the way from tier 2 to tier 3. The cap at 4 keeps the top
    // tier from reaching past the last colour.
    const upper = TIER_COLOR[Math.min(4, Math.floor(this.tier) + 1)]
    color.lerpColors(lower, upper, this.tier % 1).lerp(INK.bad, 0.8 * this.bad)
    const glow = atTier(TIER_LOOK.ballGlow, this.tier) * (1 + 0.25 * this.flash)
    const strength = atTier(TIER_LOOK.trail, this.tier)
    for (const at of [0, 1] as const) {
      const lantern = lanterns[at]
      const isSwinging = at === swing
      this.heat[at] += ((isSwinging ? 1 : 0.5) - this.heat[at]) * damp(6, dt)
      // Falls from 1 to 0 in SQUASH_SECONDS.
      this.squash[at] = Math.max(0, this.squash[at] - dt / SQUASH_SECONDS)
      lantern.set(balls[at], this.squash[at])
      lantern.u.uColor.value.copy(color)
      lantern.u.uHeat.value = this.heat[at]
      lantern.glow.uColor.value.copy(color)
      lantern.glow.uIntensity.value = 0.6 * glow * (isSwinging ? 1 : 0.6)
      const trail = trails[at]
      trail.opacity = strength
      ;(trail.ribbon.u.uColor.value as Color).copy(color)
      trail.follow(balls[at], dt)
    }
    shared.uBall.value.copy(balls[swing])
    shared.uBallColor.value.copy(color)

    const {here, target} = run
    const radius = run.drellin.gap(run.pivot)
    this.field.update(run.drellin, run.seed, run.pivot, dt)
    const isOrbit = run.phase === 'orbit'
    this.orbit.mesh.visible = this.target.mesh.visible = isOrbit
    this.orbit.place(here.x, here.y + 0.34, here.z, radius)
    this.orbit.u.uDir.value = ORBIT_DIR
    // Measured on the ground, without height. The target brightens as the comet nears: 0.8 of the
    // radius away gives (1 - 0.5) squared, 0.25, and from 1.6 radii outwards it is 0.
    const away = Math.hypot(balls[swing].x - target.x, balls[swing].z - target.z)
    this.target.place(target, target.r, Math.max(0, 1 - away / (1.6 * radius)) ** 2)

    const gate = this.nextGate(run)
    this.beam.mesh.position.set(gate.x, gate.y, gate.z)
    this.beam.mesh.scale.set(gate.r, 1, gate.r)

    this.pivotV.set(here.x, here.y, here.z)
    this.targetV.set(target.x, target.y, target.z)
    this.rig.update(this.pivotV, this.targetV, radius, dt, this.time)
    // After the rig's update, because the ribbons are laid out for the camera as it stands in this
    // frame; the thread is too.
    for (const trail of trails) trail.draw(this.camera, TRAIL_WIDTH)
    this.layThread(run)
  }

  private layThread({phase, speed}: DrellinRun) {
    const {thread, threadPts, balls} = this
    thread.mesh.visible = phase !== 'fallen'
    if (!thread.mesh.visible) return
    // Speed pulls the thread taut: at 12 it sags by 0.2, and from 24 on it is straight.
    const sag = SAG * Math.max(0, 1 - speed / 24)
    threadPts.forEach((point, i) => {
      const t = i / (threadPts.length - 1)
      this.lerpVec(point, balls[0], balls[1], t)
      // 4t(1 - t) is 0 at both ends and 1 in the middle, so the ends stay on the lanterns.
      point.y -= sag * 4 * t * (1 - t)
    })
    thread.layout(threadPts, this.camera, () => THREAD_WIDTH)
  }

  private layoutGhost(ghost: Ghost) {
    const {run, ghosts} = this
    const their = ghost.run
    // Brought to the player's tick first, so that the events drained next are those up to this
    // moment.
    if (run) ghost.syncTo(run.tick)
    // Drained even while the ghost is out of sight, or its lanterns would have the wrong roles
    // when it comes back.
    for (const {type} of their.drain()) {
      if (type === 'land') this.ghostSwing = this.ghostSwing ? 0 : 1
      if (type === 'revive') this.ghostSwing = 0
    }
    // A fallen ghost fades with fallT: at 0.4 it is down to 0.4, and from about 0.67 it is gone.
    const fade = their.phase === 'fallen' ? Math.max(0, 1 - 1.5 * their.fallT) : 1
    const isFar = !!run && Math.abs(their.pivot - run.pivot) > GHOST_SIGHT
    const isShown = fade > 0.01 && !isFar && !run?.isReplay
    ghosts.forEach((lantern, at) => {
      lantern.group.visible = isShown
      if (!isShown) return
      const isSwinging = at === this.ghostSwing
      lantern.set(isSwinging ? their.comet : their.anchor)
      lantern.u.uOpacity.value = GHOST.opacity * fade * (isSwinging ? 1 : 0.6)
      lantern.glow.uIntensity.value = GHOST.glow * fade * (isSwinging ? 1 : 0.5)
    })
  }

  dispose() {
    this.scene.traverse((object: Object3D) => {
      // Points aren't meshes but do own a geometry, hence the second test; plain groups are passed
      // over.
      if (!(object instanceof Mesh) && !('geometry' in object)) return
      const {geometry, material} = object as Mesh
      geometry.dispose()
      // A material may be one or a list, and flat makes both a list. The renderer was handed in
      // and is left to its owner.
      for (const one of [material].flat() as Material[]) one.dispose()
    })
  }
}
