import type {MediasoupClient} from '@/lib/live/streaming/MediasoupClient'
import {type AudioMode, setAudioMode} from '@/platform/audio'
import {wakeCameras} from '@/platform/kept-cameras'
import {type CaptureWish, capture} from '@/platform/webrtc'
import {isMicrophoneShared, onMicrophoneTaken, takeMicrophone} from '@/state/microphone'
import {holdVoiceAudio} from '@/state/voice-audio/holds'
import type {Run} from './run'

/** For who listens, and as it was before. */
export function setAudio(mode: AudioMode = {}) {
  void setAudioMode(mode).catch(() => {})
}

const stopTracks = (stream: MediaStream) => {
  for (const track of stream.getTracks()) track.stop()
}

/** What the own microphone hears is for this live alone, until the run ends. */
export async function captureFor(run: Run, wish: CaptureWish = {}) {
  run.onEnd(takeMicrophone())
  return run.own(await capture(wish), stopTracks)
}

/** Nobody hears who talks while they wish it, nor during a call or a spoken message. Tells whether it is so. */
export function silence(local: MediaStream | undefined, isWished: boolean) {
  const isSilent = isWished || isMicrophoneShared()
  for (const track of local?.getAudioTracks() ?? []) track.enabled = !isSilent
  return isSilent
}

/**
 * Talks in the room until the run ends. A call and a spoken message are not for the room: `hush` silences
 * it until they are over, and the phone's sound is theirs.
 */
export function talk(run: Run, hush: () => void, mode: AudioMode = {allowsRecording: true}) {
  let release: (() => void) | undefined
  const follow = () => {
    hush()
    if (isMicrophoneShared()) {
      // With no other mode: that could reach the phone after what the call sets.
      release?.()
      release = undefined
    } else if (!release) {
      setAudio(mode)
      release = holdVoiceAudio({media: 'video'})
    }
  }
  follow()
  run.onEnd(() => {
    release?.()
    release = undefined
    setAudio()
  })
  run.onEnd(
    onMicrophoneTaken(() => {
      follow()
      // The end of a call takes the room's own picture along.
      if (!isMicrophoneShared()) wakeCameras()
    }),
  )
}

interface Voice {
  onLocal: (local: MediaStream | undefined) => void
  hush: () => void
  mode?: AudioMode
}

/** Somebody who listens talks, too, until the run of their microphone ends. */
export async function talkAlong(
  mic: Run,
  transport: MediasoupClient,
  {onLocal, hush, mode}: Voice,
) {
  const local = await captureFor(mic)
  onLocal(local)
  mic.onEnd(() => {
    transport.stopProducing()
    onLocal(undefined)
  })
  talk(mic, hush, mode)
  await mic.wait(transport.produceStream(local))
}
