import type {Player} from '@/platform/audio-player'
import type {VideoPlayer} from '@/platform/video-player'

export interface LoadedSound {
  player: Player
  /** In seconds; 0 when nobody knows. */
  duration: number
}

/** More than this between two looks is a jump. */
const JUMP = 1.5

/** Plays a sound while the video plays, from the same second on. Gives what ends that. */
export function followVideo(video: VideoPlayer, {player: sound, duration}: LoadedSound) {
  let last = video.currentTime
  const moveTo = (seconds: number) => void sound.seek(duration ? seconds % duration : 0)
  const turn = (isPlaying: boolean) => (isPlaying ? sound.play() : sound.pause())
  moveTo(last)
  turn(video.playing)
  const listeners = [
    video.addListener('playingChange', ({isPlaying}) => turn(isPlaying)),
    video.addListener('timeUpdate', ({currentTime}) => {
      const isFromTheTop = currentTime < JUMP && last > video.duration - JUMP
      // A video that begins anew leaves its sound alone: that one may be longer.
      if (Math.abs(currentTime - last) > JUMP && !isFromTheTop) moveTo(currentTime)
      last = currentTime
    }),
  ]
  return () => {
    for (const listener of listeners) listener.remove()
    sound.pause()
  }
}
