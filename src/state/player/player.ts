import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {createLatest} from '@/base/latest'
import {createStore} from '@/base/store'
import {loadableUrl} from '@/lib/links/urls'
import {SKIP_SECONDS} from '@/lib/player/limits'
import {resolvePlaybackUrl} from '@/lib/player/playback-url'
import {parseDuration} from '@/lib/player/time'
import {whileSeen} from '@/platform/app-state'
import type {PlayerStatus} from '@/platform/audio-player'
import type {LibrarySound} from '@/platform/library-sound'
import {
  AUDIO_OWNER_LIBRARY,
  isWatchedWithSound,
  releaseAudioFocus,
  requestAudioFocus,
} from '../audio-focus'
import {isPlayed, isThere, next, SILENT, type SoundEvent} from './sounding'
import {audioProgressSV, resetPlayerStage} from './stage'
import type {AudioTrack} from './track'

export interface AudioPlayer {
  track: AudioTrack | null
  /** It is heard. */
  isPlaying: boolean
  isLoading: boolean
  /** Why nothing is heard. */
  error: string | null
  speed: number
  /** The player fills the screen. */
  isExpanded: boolean

  /** Starts a track, or goes on with the one that is there. */
  play(track: AudioTrack): Promise<void>
  pause(): void
  /** Goes on from there, also when it was paused. A track that still loads begins there. */
  seekToSeconds(seconds: number): Promise<void>
  /** Ends it, and forgets the track. */
  close(): void
  /** Another picture for the lock screen. */
  setArtwork(url: string | null | undefined): void
  setSpeed(speed: number): void
  expand(): void
  collapse(): void
}

export interface AudioPosition {
  positionMs: number
  durationMs: number
}

const LONGEST_LOAD_MS = 30_000
const START: AudioPosition = {positionMs: 0, durationMs: 0}
const SILENCE = {track: null, isPlaying: false, isLoading: false, error: null, speed: 1}

const toMs = (seconds: number) =>
  Number.isFinite(seconds) ? Math.max(0, Math.round(seconds * 1000)) : 0

/** For orders that a phone may refuse: the sound tells by itself how it is. */
async function attempt(order: () => unknown) {
  try {
    await order()
  } catch {}
}

type Orders = Omit<AudioPlayer, keyof typeof SILENCE | 'isExpanded' | 'expand' | 'collapse'>

/** What is shown of the player; its time apart, as that changes all the while. */
function createShown(orders: Orders) {
  const time = createStore(START)
  const player = createStore<AudioPlayer>({
    ...SILENCE,
    ...orders,
    isExpanded: false,
    expand: () => change({isExpanded: true}),
    collapse: () => change({isExpanded: false}),
  })

  function change(part: Partial<AudioPlayer>) {
    const now = player.get()
    const names = Object.keys(part) as (keyof AudioPlayer)[]
    if (names.some(name => now[name] !== part[name])) player.set({...now, ...part})
  }

  function showTime(positionMs: number, durationMs = time.get().durationMs) {
    const now = time.get()
    audioProgressSV.set(durationMs ? Math.min(1, positionMs / durationMs) : 0)
    if (positionMs === now.positionMs && durationMs === now.durationMs) return
    time.set({positionMs, durationMs})
  }
  return {player, time, change, showTime}
}

/**
 * The library's one player. `follow` names what plays after a track that has ended. None of it needs a
 * timer or a view: a locked phone has neither.
 */
export function createAudioPlayer(follow: (ended: AudioTrack) => AudioTrack | null) {
  const orders = {play, pause, seekToSeconds, close, setArtwork, setSpeed}
  const {player, time, change, showTime} = createShown(orders)
  const load = createLatest()
  /** The audio library, which comes with the first track. */
  let phone: typeof import('./sounds') | undefined
  let sound: LibrarySound | undefined
  let sounding = SILENT
  let limit: ReturnType<typeof setTimeout> | undefined
  let artwork: string | null | undefined
  const tell = (event: SoundEvent) => {
    sounding = next(sounding, event)
  }

  function drop() {
    const own = sound
    void attempt(() => own?.end())
    sound = undefined
    tell({is: 'gone'})
  }

  function fail(error: string) {
    drop()
    change({error, isLoading: false, isPlaying: false})
  }

  /** Other sounds pause. Some of them had set the phone's audio for themselves. */
  function takeAudio() {
    requestAudioFocus(AUDIO_OWNER_LIBRARY)
    void attempt(() => phone?.takeAudio())
  }

  async function play(track: AudioTrack) {
    requestAudioFocus(AUDIO_OWNER_LIBRARY)
    const before = player.get()
    const isSame = track.id === before.track?.id
    if (isSame && sound) return resume(sound)

    const isCurrent = load.start()
    clearTimeout(limit)
    drop()
    artwork = track.artworkUrl
    change({track, isLoading: true, error: null, speed: isSame ? before.speed : 1})
    // What broke off goes on at the same second.
    const {positionMs, durationMs} = isSame ? time.get() : START
    showTime(positionMs, durationMs || toMs(parseDuration(track.durationStr)))
    tell({is: 'chosen', startMs: positionMs || undefined})

    const address = resolvePlaybackUrl(track)
    if (!address || !/^https?:\/\//i.test(address)) {
      return fail(i18n._(msg`No audio available for this document`))
    }
    try {
      phone ??= await import('./sounds')
      if (isCurrent()) await phone.takeAudio()
      if (isCurrent()) open(phone, address, isCurrent)
    } catch (error) {
      if (isCurrent()) fail((error as Error).message || i18n._(msg`Failed to load audio`))
    }
  }

  function open(
    {openLibrarySound}: NonNullable<typeof phone>,
    uri: string,
    isCurrent: () => boolean,
  ) {
    const {startMs = 0} = sounding
    tell({is: 'opened'})
    sound = openLibrarySound(uri, {
      startsAt: startMs / 1000,
      speed: player.get().speed,
      skips: SKIP_SECONDS,
      onStatus: status => isCurrent() && hear(status),
      onPlayPressed() {
        const {track} = player.get()
        if (track && !isWatchedWithSound()) void play(track)
      },
    })
    limit = setTimeout(() => {
      if (isCurrent()) fail(i18n._(msg`Audio took too long to load`))
    }, LONGEST_LOAD_MS)
    // Something else may have taken the sound meanwhile.
    if (sounding.isWanted) sound.play()
  }

  function resume(own: LibrarySound) {
    takeAudio()
    const {stage} = sounding
    tell({is: 'wanted'})
    if (stage === 'loading') change({isLoading: true})
    if (stage === 'ended') {
      showTime(0)
      void attempt(() => own.seek(0))
    }
    return attempt(() => own.play())
  }

  function hear(status: PlayerStatus) {
    if (status.hasFailed) return fail(i18n._(msg`Failed to load audio`))
    if (!status.isLoaded) return
    const {track, isPlaying: wasPlaying} = player.get()
    const before = sounding
    tell({is: 'heard', status})
    if (before.stage === 'loading') begin(before.startMs)
    const isPlaying = isPlayed(status)
    // The lock screen starts it without the app, and so does a headset that connects.
    if (isPlaying && !wasPlaying && !before.isWanted) {
      if (isWatchedWithSound()) return pause()
      takeAudio()
    }
    showTime(before.startMs ?? toMs(status.position), toMs(status.duration) || undefined)
    change({isPlaying, isLoading: sounding.isWanted && !isPlaying})
    const following = status.hasFinished && track && follow(track)
    if (following) void play(following)
  }

  /** The sound has loaded, and goes on where somebody wants it to. */
  function begin(startMs?: number) {
    clearTimeout(limit)
    showOnLockScreen()
    if (startMs !== undefined) void attempt(() => sound?.seek(startMs / 1000))
  }

  function showOnLockScreen() {
    const {track} = player.get()
    if (!track || !sound || !isThere(sounding)) return
    const {title, author: artist, artworkUrl} = track
    const words = {title, artist, albumTitle: 'Mirvak'}
    const own = sound
    void attempt(() => own.show({...words, artworkUrl: loadableUrl(artwork || artworkUrl)}))
  }

  function pause() {
    tell({is: 'paused'})
    void attempt(() => sound?.pause())
    // A phone that still loads tells nothing.
    change(isThere(sounding) ? {isLoading: false} : {isPlaying: false, isLoading: false})
  }

  async function seekToSeconds(seconds: number) {
    const targetMs = toMs(seconds)
    const own = sound
    if (!player.get().track) return
    // Seen at once: a finger has just put it there.
    showTime(targetMs)
    const wasThere = isThere(sounding)
    tell({is: 'moved', toMs: targetMs})
    if (!own || !wasThere) {
      // Paused before it was there: it goes on from here, too.
      const {track, error} = player.get()
      if (track && !error && !sounding.isWanted) await play(track)
      return
    }
    try {
      await own.seek(targetMs / 1000)
    } catch {
      return
    }
    if (own !== sound) return
    showTime(targetMs)
    if (player.get().isPlaying) return
    tell({is: 'wanted'})
    takeAudio()
    void attempt(() => own.play())
  }

  function close() {
    load.cancel()
    clearTimeout(limit)
    drop()
    phone?.closeLibrarySound()
    releaseAudioFocus(AUDIO_OWNER_LIBRARY)
    sounding = SILENT
    artwork = undefined
    showTime(0, 0)
    change({...SILENCE, isExpanded: false})
    resetPlayerStage()
  }

  function setArtwork(url: string | null | undefined) {
    if (url === artwork) return
    artwork = url
    showOnLockScreen()
  }

  function setSpeed(speed: number) {
    change({speed})
    void attempt(() => sound?.setSpeed(speed))
  }

  return {player, time, shownTime: whileSeen(time)}
}
