import type {MediasoupClient} from '@/lib/streaming/MediasoupClient'
import {type AudioMode, setAudioMode} from '@/platform/audio'
import {forceLoudspeaker, startCallAudio, stopCallAudio} from '@/platform/call-audio'
import {wakeCameras} from '@/platform/kept-cameras'
import {type CaptureWish, capture} from '@/platform/webrtc'
import {isMicrophoneShared, onMicrophoneTaken, takeMicrophone} from '@/state/microphone'
import type {Run} from './run'

let isInCall = false

/** Listening, or talking as in a call, where the loudspeaker takes the place of the earpiece. */
export function setAudio(talks: boolean, mode: AudioMode = {allowsRecording: talks}) {
  void setAudioMode(mode).catch(() => {})
  try {
    if (!talks) return
    isInCall = true
    startCallAudio('video')
    forceLoudspeaker(true)
  } catch {
    // The live is heard without it.
  }
}

/** The phone's own sound is as it was before; `mode` is for who goes on listening. */
export function freeAudio(mode: AudioMode = {}) {
  try {
    // Who only watched leaves the call's sound to a table whose people talk.
    if (isInCall) {
      forceLoudspeaker(false)
      stopCallAudio()
    }
  } catch {}
  isInCall = false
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

/** A call and a spoken message are not for the room: `hush` silences it until they are over. */
export function keepPrivate(run: Run, hush: () => void, mode?: AudioMode) {
  hush()
  run.onEnd(
    onMicrophoneTaken(() => {
      hush()
      if (isMicrophoneShared()) return
      // The end of a call takes the room's own sound and picture along.
      setAudio(true, mode)
      wakeCameras()
    }),
  )
}

/** Somebody who listens talks, too, until the run of their microphone ends. */
export async function talkAlong(
  mic: Run,
  transport: MediasoupClient,
  onLocal: (local: MediaStream | undefined) => void,
) {
  const local = await captureFor(mic)
  onLocal(local)
  mic.onEnd(() => {
    transport.stopProducing()
    freeAudio()
    onLocal(undefined)
  })
  setAudio(true)
  await mic.wait(transport.produceStream(local))
}
