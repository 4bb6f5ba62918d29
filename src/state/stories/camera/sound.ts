import {createStore} from '@/base/store'
import {unwrap} from '@/lib/api/mirvak/client'
import {AudioSessionManager} from '@/lib/player/session'
import {getSound} from '@/lib/sounds/api/sounds'
import {MAX_VIDEO_DURATION_S} from '@/lib/stories/limits'
import {openPlayer, type Player} from '@/platform/audio-player'
import {registerAudioOwner, releaseAudioFocus, requestAudioFocus} from '@/state/audio-focus'
import type {CameraSound} from '@/state/stories/publish/aside'

interface Chosen {
  sound?: CameraSound
  isLoading: boolean
}

const OWNER = 'story-camera'
const LONGEST_MS = MAX_VIDEO_DURATION_S * 1000

export const withWindow = ({
  durationMs,
  ...sound
}: Pick<CameraSound, 'id' | 'title' | 'audioUrl'> & {durationMs?: number}): CameraSound => ({
  ...sound,
  startMs: 0,
  endMs: Math.min(durationMs || LONGEST_MS, LONGEST_MS),
})

/** The one sound of a camera. It plays over and over, and from its start with each video. */
export function createCameraSound() {
  const chosen = createStore<Chosen>({isLoading: false})
  let player: Player | undefined
  let stopOwning = () => {}

  const close = () => {
    player?.close()
    player = undefined
    stopOwning()
    stopOwning = () => {}
  }

  async function load(sound: CameraSound, isSecond = false) {
    chosen.set({sound, isLoading: true})
    const isCurrent = () => chosen.get().sound === sound
    const loaded = () =>
      chosen.set(now => (now.sound === sound && now.isLoading ? {sound, isLoading: false} : now))
    await AudioSessionManager.configureForRecording()
    if (!isCurrent()) return
    let hasFailed = false
    const fail = () => {
      if (hasFailed || !isCurrent()) return
      hasFailed = true
      close()
      if (isSecond) loaded()
      else void again(sound).finally(loaded)
    }
    stopOwning = registerAudioOwner(OWNER, () => player?.pause())
    requestAudioFocus(OWNER)
    player = openPlayer(
      sound.audioUrl,
      status => {
        // A player can't be closed while it tells of itself.
        if (status.hasFailed) setTimeout(fail)
        else if (status.isLoaded) loaded()
      },
      {loops: true},
    )
    player.play()
  }

  /** Its address can be an old one. */
  async function again(sound: CameraSound) {
    const audioUrl = await getSound(sound.id).then(
      reply => unwrap(reply).audioUrl,
      () => undefined,
    )
    if (audioUrl && chosen.get().sound === sound) await load({...sound, audioUrl}, true)
  }

  return {
    chosen,
    choose(sound: CameraSound) {
      close()
      void load(sound)
    },
    /** From its start. */
    play() {
      const {sound} = chosen.get()
      if (!sound || !player) return
      requestAudioFocus(OWNER)
      void player.seek(sound.startMs / 1000)
      player.play()
    },
    pause: () => player?.pause(),
    /** It falls silent for good, and is no longer chosen. */
    unload() {
      close()
      releaseAudioFocus(OWNER)
      chosen.set({isLoading: false})
      void AudioSessionManager.reset()
    },
  }
}
