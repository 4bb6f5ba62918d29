/*
 * Drives one open game. A frame loop feeds the elapsed time into the run, drains the events that
 * came of it and gives them to the sound, the scene and the haptics; then the scene is drawn and a
 * state goes to the hud. The loop and the taps need a picture, which attach opens for the newest
 * surface. Input is handed to the run, and what came of it returns as events in a tick. A finished
 * run is counted once, and a revive can take that count back.
 */
import {CHECKPOINT_EVERY} from '@/lib/drellin/constants'
import {Ghost} from '@/lib/drellin/ghost'
import {finalRecording, finalResult} from '@/lib/drellin/results'
import {DrellinRun, type RunEvent} from '@/lib/drellin/run'
import {dailySeed, practiceSeed, utcDay} from '@/lib/drellin/seeds'
import {messageOf} from '@/lib/errors/log'
import {logger} from '@/logger'
import type {GLContext} from '@/platform/gl-view'
import {localBoard} from '@/state/drellin/board'
import {
  bestFor,
  type DrellinMode,
  type DrellinSettings,
  getSettings,
  ghostFor,
  markTaught,
  recordRun,
  setSettings,
  takeBackRun,
  wasTaught,
} from '@/state/drellin/store'
import {DrellinAudio} from './audio/DrellinAudio'
import {type Callout, calloutOf, type Felt, feltOf, stronger} from './events'
import {type DrellinHudState, hasChanged} from './hud-state'
import type {DrellinScene} from './scene/DrellinScene'
import type {Picture} from './scene/picture'

/**
 * The most seconds that one frame may move the run: after a stall of 2 seconds it goes on by 0.1.
 */
const MOST_STEP = 0.1
const FIRST_STEP = 1 / 60
/** With a revive on offer, a tap in the old rhythm starts no new run. */
const RESTART_AFTER = 0.6

/** What the phone does for the game. */
interface DrellinPlatform {
  feel: (felt: Felt) => void
  loadPicture: () => Promise<{openPicture: (context: GLContext) => Picture}>
  now?: () => Date
}

/** One open game: its run, its picture, its sound, and what is written over them. */
export class DrellinDriver {
  mode: DrellinMode
  day: string
  run!: DrellinRun
  private gl: GLContext | undefined
  /** The surface that was made last: an older one is dead. */
  private newest: GLContext | undefined
  private picture: Picture | undefined
  private settings: DrellinSettings
  private teach: boolean
  private readonly audio: DrellinAudio
  private best = 0
  private recorded = false
  private isBest = false
  private hasGhost = false
  private paused = false
  /** Nobody sees the game. */
  private isAway = false
  private looping = false
  private last = 0
  private raf = 0
  private disposed = false
  private failed = false
  private calloutId = 0
  private callout: Callout | null = null
  private hud: DrellinHudState | undefined
  /** What is written over a picture follows it: the picture answers the finger, and waits for nothing. */
  private telling: ReturnType<typeof setTimeout> | undefined

  constructor(
    private readonly onHud: (state: DrellinHudState) => void,
    private readonly platform: DrellinPlatform,
  ) {
    this.settings = getSettings()
    this.mode = this.settings.mode
    this.day = utcDay(this.now())
    this.teach = !wasTaught()
    this.audio = new DrellinAudio({enabled: this.settings.sound})
    // The run must be there before a state can be read from it. The push is forced so that the
    // listener has a state before the constructor returns.
    this.begin()
    this.push(true)
  }

  private now = () => this.platform.now?.() ?? new Date()
  private get scene(): DrellinScene | undefined {
    return this.picture?.scene
  }

  /** A daily run keeps the day on which it began. */
  private begin() {
    const isDaily = this.mode === 'daily'
    if (isDaily) this.day = utcDay(this.now())
    const {day} = this
    this.run = isDaily ? new DrellinRun(dailySeed(day), {day}) : new DrellinRun(practiceSeed())
    // This stays what it was before the run: recording the run does not touch it, so the final
    // score is compared with the older best.
    this.best = bestFor(this.mode, day)
    this.recorded = this.isBest = false
    this.callout = null
  }

  /**
   * Settles hasGhost as well, so the callers ask for the ghost before they push a state.
   */
  private ghost(): Ghost | null {
    const wanted = this.mode === 'daily' && this.settings.ghost
    const recording = wanted ? ghostFor(this.day) : null
    this.hasGhost = !!recording
    return recording && new Ghost(recording)
  }

  /** The phone makes a new surface whenever the view comes back to the window: the old one is dead. */
  async attach(context: GLContext): Promise<boolean> {
    if (this.disposed) return false
    this.newest = context
    // Disposed, or overtaken by a newer surface while the scene was on its way.
    const isLate = () => this.disposed || this.newest !== context
    try {
      const {openPicture} = await this.platform.loadPicture()
      if (isLate()) return false
      // The old picture goes before the new one is opened. This clears gl too, so the new context
      // is set after it.
      this.closePicture()
      this.gl = context
      this.picture = openPicture(context)
      this.picture.scene.setRun(this.run)
      this.picture.scene.setGhost(this.ghost())
      if (this.settings.sound) this.audio.load()
      // Out of sight or paused, the new surface gets one still frame, and the loop waits for wake
      // or resume.
      if (this.paused || this.isAway) this.draw(0)
      else this.start()
      this.failed = false
      this.push(true)
      return true
    } catch (error) {
      // The failure of an overtaken surface says nothing about the newer one, so it must not mark
      // the game as failed.
      if (isLate()) return false
      logger.error('Drellin: could not start the renderer', {safeMessage: messageOf(error)})
      this.stop()
      this.audio.release()
      this.closePicture()
      this.failed = true
      this.push(true)
      return false
    }
  }

  private closePicture() {
    const {picture} = this
    // Both fields are emptied first: if close throws, no dead picture is left to draw on.
    this.picture = this.gl = undefined
    try {
      picture?.close()
    } catch {}
  }

  // The loop

  private start() {
    // Both attach and resume come here. Without the check on looping, a second chain of frames
    // would run beside the first. Without a picture nothing starts, and attach calls again when it
    // has one.
    if (this.looping || this.disposed || !this.picture) return
    this.looping = true
    this.last = 0
    this.raf = requestAnimationFrame(this.frame)
  }

  private stop() {
    this.looping = false
    if (this.raf) cancelAnimationFrame(this.raf)
    this.raf = 0
  }

  private frame = (at: number) => {
    this.raf = 0
    if (!this.looping || this.disposed) return
    // After a start last is 0, so the first frame counts as 1/60 and the time spent standing still
    // never reaches the run. Later ones turn milliseconds into seconds: 16 becomes 0.016, and 2000
    // is cut to 0.1.
    const dt = this.last ? Math.min(MOST_STEP, (at - this.last) / 1000) : FIRST_STEP
    this.last = at
    try {
      this.tick(dt)
    } catch (error) {
      logger.error('Drellin: frame failed', {safeMessage: messageOf(error)})
    }
    // A tick that threw is logged and the next frame is asked for all the same.
    if (this.looping) this.raf = requestAnimationFrame(this.frame)
  }

  private tick(dt: number) {
    // The events are handled before the drawing, so a landing is heard and seen in the frame in
    // which it happened.
    this.run.update(dt)
    const events = this.run.drain()
    if (events.length) this.handle(events)
    this.audio.update(dt)
    this.draw(dt)
    this.push(false)
  }

  private draw(dt: number) {
    if (!this.scene || !this.gl) return
    this.scene.render(dt, true)
    this.gl.endFrameEXP()
  }

  private handle(events: RunEvent[]) {
    this.audio.onEvents(events)
    this.scene?.onEvents(events)
    let felt: Felt | undefined
    for (const event of events) {
      // All events of a tick share one feel, the one that stronger keeps, instead of a burst of
      // them.
      felt = stronger(felt, feltOf(event))
      const callout = calloutOf(event)
      // The id grows with each callout, so two alike in a row still differ.
      if (callout) this.callout = {id: ++this.calloutId, ...callout}
      if (event.type === 'land' && event.grade === 'perfect' && this.teach) {
        this.teach = false
        markTaught()
      }
      // While a revive is on offer the run stays uncounted here. A restart, a change of mode, a
      // pause or the end of the driver counts it later.
      if (event.type === 'miss' && !this.run.canRevive) this.finish()
      if (event.type === 'revive') this.goOn()
    }
    if (felt && this.settings.haptics) this.platform.feel(felt)
  }

  /** Counts the run, once. One that never began leaves no trace. */
  private finish() {
    const {run, mode, day} = this
    // With no pillar landed, a run still in orbit is skipped, but one that has fallen counts.
    if (this.recorded || (run.landed === 0 && run.phase !== 'fallen')) return
    this.recorded = true
    const result = finalResult(run)
    const recording = finalRecording(run)
    this.isBest = recordRun({mode, day, result, recording}).isBest
    if (mode === 'daily') localBoard.submit(recording).catch(() => {})
  }

  /** A run that was counted while the phone was away goes on after all: it counts when it is over. */
  private goOn() {
    if (!this.recorded) return
    // With the flag down, finish can count the run again when it is really over.
    this.recorded = this.isBest = false
    takeBackRun(finalResult(this.run))
    this.best = bestFor(this.mode, this.day)
  }

  private get canRestart() {
    const {canRestart, canRevive, fallT} = this.run
    // With a revive on offer, a fallT of 0.4 still refuses and 0.6 allows. Without one, the run's
    // own word is enough.
    return canRestart && (!canRevive || fallT >= RESTART_AFTER)
  }

  restart() {
    // The old run is counted first, because begin replaces it and clears the flags.
    this.finish()
    this.anew()
  }

  private anew() {
    this.begin()
    this.audio.newRun()
    this.scene?.setRun(this.run)
    const ghost = this.ghost()
    this.scene?.setGhost(ghost)
    this.push(true)
  }

  // What the player does

  tap() {
    if (this.disposed || !this.picture) return
    // The tap that ends a pause is spent on that and does not reach the run.
    if (this.paused) return this.resume()
    const {phase, pending} = this.run
    if (phase === 'orbit') this.run.input('tap')
    // A revive that was pressed in this frame is on its way.
    else if (this.canRestart && !pending.includes('revive')) this.restart()
  }

  private choose(kind: 'bank' | 'ride') {
    // A press that comes after the choice has passed, or during a pause, is dropped.
    if (!this.paused && this.run.phase === 'choice') this.run.input(kind)
  }
  bank = () => this.choose('bank')
  ride = () => this.choose('ride')

  revive() {
    if (!this.paused && this.run.canRevive) this.run.input('revive')
  }

  setMode(mode: DrellinMode) {
    if (mode === this.mode) return
    // Must come before the mode changes: finish reads it, and a daily run would otherwise be
    // counted under the new mode.
    this.finish()
    this.settings = setSettings({mode})
    this.mode = mode
    this.anew()
  }

  setSound(sound: boolean) {
    this.settings = setSettings({sound})
    this.audio.setEnabled(sound)
    this.push(true)
  }

  setGhost(ghost: boolean) {
    this.settings = setSettings({ghost})
    // The run goes on untouched; just its companion comes or goes.
    const shown = this.ghost()
    this.scene?.setGhost(shown)
    this.push(true)
  }

  // In sight and out of it

  pause() {
    if (this.disposed) return
    this.isAway = true
    this.stop()
    this.audio.pause()
    const isOver = this.run.phase === 'fallen'
    // The app may end before anybody comes back.
    if (isOver) this.finish()
    // With 3 pillars landed the run waits for a tap. With none, or after a fall, paused stays
    // false and wake lets the loop go on by itself.
    this.paused = this.run.landed > 0 && !isOver
    this.push(true)
  }

  wake() {
    if (this.disposed) return
    // A paused run is not resumed here: it gets one still frame and waits for the tap.
    if (!this.paused) return this.resume()
    this.isAway = false
    try {
      this.draw(0)
    } catch {}
    this.push(true)
  }

  resume() {
    this.paused = this.isAway = false
    this.audio.resume()
    this.start()
    this.push(true)
  }

  dispose() {
    if (this.disposed) return
    // A run that is broken off still counts if it has a landing. The flag set next makes a late
    // attach or frame turn back.
    this.finish()
    this.disposed = true
    this.stop()
    clearTimeout(this.telling)
    this.audio.release()
    this.closePicture()
  }

  private push(forced: boolean) {
    if (this.disposed) return
    const {run, callout, settings, mode, day, best, teach, hasGhost, paused, failed} = this
    const {phase, landed, pivot, checkpoint, pot, multiplier, tier, canRevive} = run
    const isOver = phase === 'fallen'
    const final = isOver ? run.result().score : 0
    // A pivot of exactly CHECKPOINT_EVERY gives gate 1 and a full stretch to the next gate, never
    // 0. While a revive is open the run is not recorded and its flag is still false, so isBest
    // also compares the final score itself.
    const state: DrellinHudState = {
      ready: !!this.picture,
      failed,
      mode,
      day,
      phase,
      paused,
      fresh: landed === 0 && !isOver,
      score: isOver ? final : run.score,
      pot,
      multiplier,
      tier,
      best,
      pillars: landed,
      toGate: CHECKPOINT_EVERY - (pivot % CHECKPOINT_EVERY),
      gate: Math.floor(pivot / CHECKPOINT_EVERY),
      reviveGate: checkpoint ? Math.floor(checkpoint.pillar / CHECKPOINT_EVERY) : 0,
      canRevive,
      canRestart: isOver && this.canRestart,
      final,
      lost: isOver ? pot : 0,
      isBest: isOver && (this.isBest || final > best),
      teach,
      hasGhost,
      settings,
      callout,
    }
    if (!forced && this.hud && !hasChanged(this.hud, state)) return
    this.hud = state
    // A forced state is told at once and cancels a waiting timer. The others share one timer,
    // which reads the hud when it fires: of two states in between, just the last is told.
    if (forced) this.tell()
    else this.telling ??= setTimeout(this.tell)
  }

  private tell = () => {
    clearTimeout(this.telling)
    this.telling = undefined
    this.onHud(this.hud!)
  }
}
