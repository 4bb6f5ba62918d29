import {type AudioPlayer, createAudioPlayer} from 'expo-audio'

export interface PlayerStatus {
  isLoaded: boolean
  isPlaying: boolean
  isBuffering: boolean
  hasFinished: boolean
  hasFailed: boolean
  /** In seconds; the length is 0 until it is known. */
  position: number
  duration: number
}

export interface Player {
  play(): void
  pause(): void
  /** Fulfils once it is there, or can't get there. */
  seek(seconds: number): Promise<void>
  setSpeed(speed: number): void
  /** From 0 to 1. */
  setVolume(volume: number): void
  close(): void
}

interface Options {
  loops?: boolean
  /** How often it tells how far it is. */
  tellsEveryMs?: number
  /** Others keep talking beside it: it leaves the phone's audio as it is when it ends. */
  holdsAudio?: boolean
}

/** Gives its decoder back, of which a phone has few. Whatever is asked of it afterwards would throw. */
function end(player: AudioPlayer | undefined) {
  player?.pause()
  player?.remove()
  player?.release()
}

/** Plays a sound (an address, or one of the app's own), and tells how far it is a few times a second. */
export function openPlayer(
  source: string | number,
  onStatus: (status: PlayerStatus) => void,
  {loops = false, tellsEveryMs = 200, holdsAudio = false}: Options = {},
): Player {
  let player: AudioPlayer | undefined = createAudioPlayer(
    typeof source === 'string' ? {uri: source} : source,
    {
      updateInterval: tellsEveryMs,
      keepAudioSessionActive: holdsAudio,
    },
  )
  player.loop = loops
  const listener = player.addListener('playbackStatusUpdate', status =>
    onStatus({
      isLoaded: status.isLoaded,
      isPlaying: status.playing,
      isBuffering: status.isBuffering,
      hasFinished: status.didJustFinish,
      hasFailed: !!status.error,
      position: status.currentTime,
      duration: status.duration,
    }),
  )
  return {
    play: () => player?.play(),
    pause: () => player?.pause(),
    seek: async seconds => player?.seekTo(seconds).catch(() => {}),
    setSpeed: speed => player?.setPlaybackRate(speed),
    setVolume(volume) {
      if (player) player.volume = volume
    },
    close() {
      listener.remove()
      end(player)
      player = undefined
    },
  }
}

/** One of several sounds that are held to the same beat. */
export interface Stem {
  isLoaded(): boolean
  /** In seconds. */
  position(): number
  play(): void
  pause(): void
  seek(seconds: number): void
  setVolume(volume: number): void
  /** Takes another sound in its place, without playing it. */
  change(source: number): void
  close(): void
}

export function openStem(source: number, loops = false): Stem {
  let player: AudioPlayer | undefined = createAudioPlayer(source, {
    updateInterval: 1000,
    keepAudioSessionActive: true,
  })
  player.loop = loops
  player.volume = 0
  return {
    isLoaded: () => player?.isLoaded ?? false,
    position: () => player?.currentTime ?? 0,
    play: () => player?.play(),
    pause: () => player?.pause(),
    seek: seconds => void player?.seekTo(seconds).catch(() => {}),
    setVolume(volume) {
      if (player) player.volume = volume
    },
    change(source) {
      player?.pause()
      player?.replace(source)
    },
    close() {
      end(player)
      player = undefined
    },
  }
}
