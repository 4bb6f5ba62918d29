/*
 * Plays looping layers in step with each other and lays tones and effects over them as events come
 * in. load opens the players; update waits until the loops are ready, starts them together, and
 * from then on moves their volumes and keeps a clock that follows the player of the beat. An event
 * sounds at once or sets the tier that is wanted, which the music mostly takes up at the next bar
 * line. The switch, a pause and another owner of the audio focus can each keep the sound off, and
 * isOn joins the three.
 */
import type {RunEvent} from '@/lib/drellin/run'
import {messageOf} from '@/lib/errors/log'
import {AudioSessionManager} from '@/lib/player/session'
import {logger} from '@/logger'
import {openStem, type Stem} from '@/platform/audio-player'
import {
  getAudioFocusOwner,
  registerAudioOwner,
  releaseAudioFocus,
  requestAudioFocus,
} from '@/state/audio-focus'
import {
  BAR_SECONDS,
  EFFECT_VOICES,
  type Effect,
  LOOP_SECONDS,
  LOOP_TRACKS,
  SOUND_EFFECTS,
  TIER_LAYERS,
  TONES_A,
  TONES_B,
} from './tracks'

const OWNER = 'drellin'
const LOOPS = 0.8
const TONE = 0.75
const EFFECTS = 0.85
const HUSHED_BEAT = 0.45
const SYNC_EVERY = 0.5
const SILENT = 0.001
/** So long a tone is left to ring. */
const RINGS = 0.5

interface Track {
  name: string
  player: Stem
  volume: number
  target: number
  /** How fast it gets there, each second. */
  rate: number
}

interface Tone {
  player: Stem
  file: number
}

/** A sound that fails is a sound less: the game goes on. */
function quietly<T>(task: () => T): T | undefined {
  try {
    return task()
  } catch {
    return
  }
}

/**
 * Gives null where the phone refuses a player, and the callers do without that one.
 */
function makePlayer(file: number, loops = false): Stem | null {
  try {
    return openStem(file, loops)
  } catch (error) {
    logger.warn('drellin: sound unavailable', {safeMessage: messageOf(error)})
    return null
  }
}

/** Across the end of the loop, what is near is near. */
const wrap = (difference: number) =>
  difference - LOOP_SECONDS * Math.round(difference / LOOP_SECONDS)
/**
 * The second remainder lifts what lies before the start: a position of -1 becomes LOOP_SECONDS -
 * 1.
 */
const inLoop = (position: number) => ((position % LOOP_SECONDS) + LOOP_SECONDS) % LOOP_SECONDS

/**
 * A streak of 1 is the first tone, at index 0.
 */
const toneIndex = (streak: number) => streak - 1

/** The music of another app goes on beside the game. */
const mixWithOthers = () => void AudioSessionManager.lend({mixes: true})

function takeSound() {
  requestAudioFocus(OWNER)
  mixWithOthers()
}

/** Music that grows with the run, and a higher tone for each perfect landing. */
export class DrellinAudio {
  private loaded = false
  private started = false
  private paused = false
  private tracks: Track[] = []
  /** A phone grants only so many players: both sets of tones take turns in these. */
  private tones: (Tone | null)[] = []
  private toneSet = TONES_A
  private ringing = {at: -1, left: 0}
  private sfx = new Map<Effect, {players: Stem[]; turn: number}>()
  private clock = 0
  private bar = 0
  private syncIn = 0
  private tier = 0
  /** The tier whose layers come with the next bar. */
  private want = 0
  private hushed = false
  private enabled: boolean
  /** Something else took the sound. */
  private isSilenced = false
  private unregister: (() => void) | undefined

  constructor({enabled}: {enabled: boolean}) {
    this.enabled = enabled
  }

  /**
   * The beat is the measure for the clock and for the other loops. If its player is missing,
   * position gives null and nothing is corrected.
   */
  private get master() {
    return this.tracks.find(({name}) => name === 'beat')?.player
  }
  private position(): number | null {
    const at = quietly(() => this.master?.position())
    return typeof at === 'number' && Number.isFinite(at) ? at : null
  }
  private get isOn() {
    return this.enabled && !this.paused && !this.isSilenced
  }

  load() {
    if (this.loaded) return
    this.loaded = true
    this.unregister ??= registerAudioOwner(OWNER, () => this.silence())
    // The phone should know before the first sound, unless somebody is heard until then.
    if (!getAudioFocusOwner()) mixWithOthers()
    for (const [name, file] of Object.entries(LOOP_TRACKS)) {
      const player = makePlayer(file, true)
      if (player) this.tracks.push({name, player, volume: 0, target: 0, rate: 1})
    }
    this.toneSet = TONES_A
    // A player that could not be opened stays as null in its place, so the others keep the index
    // of their tone.
    this.tones = TONES_A.map(file => {
      const player = makePlayer(file)
      return player && {player, file}
    })
    for (const [name, file] of Object.entries(SOUND_EFFECTS) as [Effect, number][]) {
      // An effect with several voices can overlap itself, since play takes them in turn: with
      // three, 0, 1, 2 and 0 again.
      const players = Array.from({length: EFFECT_VOICES[name] ?? 1}, () => makePlayer(file))
      this.sfx.set(name, {players: players.filter(player => player !== null), turn: 0})
    }
  }

  /** The tone that still rings changes when it is over. */
  private takeTones(set: readonly number[]) {
    this.toneSet = set
    const {at: last, left} = this.ringing
    this.tones.forEach((tone, at) => {
      if (!tone || tone.file === set[at] || (at === last && left > 0)) return
      tone.file = set[at]
      quietly(() => tone.player.change(set[at]))
    })
  }

  update(dt: number) {
    if (!this.isOn || !this.loaded) return
    if (this.ringing.left > 0) {
      this.ringing.left -= dt
      // takeTones passed over the ringing player. Asked again with the same set, it changes just
      // what still holds another file.
      if (this.ringing.left <= 0) this.takeTones(this.toneSet)
    }
    if (!this.started) {
      // A player that throws counts as not ready. The length is asked as well, because every is
      // true for an empty list.
      const areReady = this.tracks.every(({player}) => quietly(() => player.isLoaded()))
      if (this.tracks.length && areReady) this.startAll()
      return
    }
    this.clock = (this.clock + dt) % LOOP_SECONDS
    this.syncIn -= dt
    if (this.syncIn <= 0) this.followMaster()
    const bar = Math.floor(this.clock / BAR_SECONDS)
    // Layers come and go on the bar line, and the loops are brought back in step there too.
    if (bar !== this.bar) {
      this.bar = bar
      if (this.want !== this.tier) this.applyTier(this.want)
      this.resync()
    }
    for (const track of this.tracks) {
      const {volume, target, rate, player} = track
      if (volume === target) continue
      const step = rate * dt
      // Stops exactly on the target, so the comparison above can end the fade. From 0 to 1 in 0.06
      // seconds the rate is about 16.7, a step of about 0.28 at 60 frames a second: four frames.
      track.volume =
        volume < target ? Math.min(target, volume + step) : Math.max(target, volume - step)
      quietly(() => player.setVolume(track.volume * LOOPS))
    }
  }

  private followMaster() {
    this.syncIn = SYNC_EVERY
    const position = this.position()
    if (position === null) return
    const off = wrap(position - this.clock)
    // A small difference is closed by 30 percent at a time: with the clock at 2.00 and the player
    // at 2.10 it becomes 2.03. Beyond 0.25 the clock jumps to the player.
    this.clock = inLoop(Math.abs(off) > 0.25 ? position : this.clock + 0.3 * off)
  }

  private startAll() {
    takeSound()
    this.started = true
    this.clock = this.bar = 0
    this.syncIn = SYNC_EVERY
    // The loops begin at volume 0, and the snap then fades the wanted layers in over 0.25 seconds.
    this.playFrom(0)
    this.applyTier(this.want, true)
  }

  private playFrom(seconds: number) {
    for (const {player, volume} of this.tracks) {
      quietly(() => {
        player.setVolume(volume * LOOPS)
        player.seek(seconds)
        player.play()
      })
    }
  }

  private applyTier(tier: number, snap = false) {
    this.tier = tier
    this.takeTones(tier === 4 ? TONES_B : TONES_A)
    for (const track of this.tracks) {
      const isBeat = track.name === 'beat'
      const isHeard = !this.hushed && (isBeat || TIER_LAYERS[tier].includes(track.name))
      // After a miss the beat alone goes on, at a lower volume.
      const target = isHeard ? 1 : isBeat ? HUSHED_BEAT : 0
      const seconds = snap ? 0.25 : target > track.volume ? 0.06 : 0.14
      track.target = target
      // The rate is distance over time, so a fade takes equally long from wherever the volume
      // stands.
      track.rate = Math.abs(target - track.volume) / Math.max(0.01, seconds)
    }
  }

  /** Each phone's players drift a little. */
  private resync() {
    const master = this.position()
    if (master === null) return
    for (const {name, player, volume, target} of this.tracks) {
      const at = name === 'beat' ? undefined : quietly(() => player.position())
      if (at === undefined) continue
      // A loop that nobody hears is moved for a small drift already. One that is heard is left
      // alone up to 0.06, since a seek in it can be noticed.
      const isSilent = volume < SILENT && target < SILENT
      if (Math.abs(wrap(at - master)) > (isSilent ? 0.02 : 0.06)) quietly(() => player.seek(master))
    }
  }

  onEvents(events: readonly RunEvent[]) {
    for (const event of events) {
      switch (event.type) {
        case 'land':
          if (event.grade === 'edge') this.play('offkey')
          else this.tone(toneIndex(event.streak))
          if (event.grade === 'perfect' && event.jackpot) this.play('jackpot')
          break
        case 'tier':
          this.want = event.to
          // The tones of tier 4 come at once, ahead of its layers. On the way down they stay until
          // the bar line if tier 4 is still playing; if it never began, they change back here.
          if (event.to === 4) this.takeTones(TONES_B)
          else if (this.tier !== 4) this.takeTones(TONES_A)
          if (event.to > event.from) this.play('tierup', 0.7)
          break
        case 'miss':
          this.play('miss')
          this.hushed = true
          // A revive applies this want, so the music begins again from the lowest tier.
          this.want = 0
          if (this.started) this.applyTier(0)
          break
        case 'revive':
          this.play('revive')
          this.hushed = false
          if (this.started) this.applyTier(this.want)
          break
        default:
          // The other events are named like their sounds, so the type check fails for a new one
          // that has no effect.
          this.play(event.type)
      }
    }
  }

  private tone(index: number) {
    if (!this.isOn) return
    // A streak beyond the last tone repeats it: with 8 tones, a streak of 12 plays index 7. Before
    // load the list is empty, the index is -1, and sound finds no player.
    const at = Math.min(this.tones.length - 1, Math.max(0, index))
    this.ringing = {at, left: RINGS}
    this.sound(this.tones[at]?.player, TONE)
  }

  private play(name: Effect, gain = 1) {
    const effect = this.sfx.get(name)
    if (!this.isOn || !effect?.players.length) return
    this.sound(effect.players[effect.turn++ % effect.players.length], gain * EFFECTS)
  }

  private sound(player: Stem | null | undefined, volume: number) {
    if (!player) return
    quietly(() => {
      player.setVolume(volume)
      // A player that is still sounding, or has run to its end, must begin from the start again.
      player.seek(0)
      player.play()
    })
  }

  newRun() {
    this.hushed = false
    this.want = 0
    if (this.isSilenced) this.comeBack()
    if (this.started) this.applyTier(0, true)
  }

  private pauseLoops() {
    for (const {player} of this.tracks) quietly(() => player.pause())
  }

  pause() {
    if (this.paused) return
    this.paused = true
    this.pauseLoops()
  }

  resume() {
    // During a pause this just lifts the silence, because comeBack sees the flag still set; the
    // loops then go on once, below.
    if (this.isSilenced) this.comeBack()
    if (!this.paused) return
    this.paused = false
    if (this.started && this.enabled) this.goOn()
  }

  private goOn() {
    takeSound()
    // All loops are set to the place of the beat, or to the start if it is unknown. The bar is set
    // along with the clock, so the next update takes it for no new bar.
    const position = this.position() ?? 0
    this.playFrom(position)
    this.clock = inLoop(position)
    this.bar = Math.floor(this.clock / BAR_SECONDS)
  }

  /** A film or a book is heard now: the game is quiet until the next run, or the next return to it. */
  private silence() {
    if (!this.started || this.isSilenced) return
    this.isSilenced = true
    this.pauseLoops()
  }
  private comeBack() {
    this.isSilenced = false
    if (this.started && this.enabled && !this.paused) this.goOn()
  }

  setEnabled(on: boolean) {
    if (on === this.enabled) return
    this.enabled = on
    this.isSilenced = false
    // Nothing is played from here: started is false, so update begins the loops anew when they are
    // loaded.
    if (on) return this.load()
    for (const track of this.tracks) {
      quietly(() => {
        track.player.pause()
        track.player.setVolume(0)
      })
      // With the volumes at 0, the next start fades in from silence.
      track.volume = track.target = 0
    }
    this.started = false
    releaseAudioFocus(OWNER)
  }

  release() {
    const effects = [...this.sfx.values()].flatMap(({players}) => players)
    const loops = this.tracks.map(({player}) => player)
    const tones = this.tones.map(tone => tone?.player)
    // Each is closed on its own, so one that throws does not keep the rest open.
    for (const player of [...loops, ...tones, ...effects]) quietly(() => player?.close())
    this.tracks = []
    this.tones = []
    this.sfx.clear()
    // With these flags down and the registration gone, load can open everything again, as the
    // driver does when a new surface follows a failed one.
    this.loaded = this.started = false
    this.unregister?.()
    this.unregister = undefined
  }
}
