import {createAudioPlayer} from 'expo-audio'

export interface PlayerStatus {
  isPlaying: boolean
  hasFinished: boolean
  hasFailed: boolean
  /** In seconds; the length is 0 until it is known. */
  position: number
  duration: number
}

export interface Player {
  play(): void
  pause(): void
  seek(seconds: number): void
  close(): void
}

/** Plays a sound, and tells how far it is a few times a second. */
export function openPlayer(uri: string, onStatus: (status: PlayerStatus) => void): Player {
  const player = createAudioPlayer({uri}, {updateInterval: 200})
  const listener = player.addListener('playbackStatusUpdate', status =>
    onStatus({
      isPlaying: status.playing,
      hasFinished: status.didJustFinish,
      hasFailed: !!status.error,
      position: status.currentTime,
      duration: status.duration,
    }),
  )
  return {
    play: () => player.play(),
    pause: () => player.pause(),
    seek: seconds => void player.seekTo(seconds).catch(() => {}),
    close() {
      listener.remove()
      player.pause()
      player.remove()
    },
  }
}
