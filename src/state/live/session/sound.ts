import type {MediasoupClient} from '@/lib/live/streaming/MediasoupClient'
import {type AudioMode, setAudioMode} from '@/platform/audio'
import {forceLoudspeaker, startCallAudio, stopCallAudio} from '@/platform/call-audio'
import {wakeCameras} from '@/platform/kept-cameras'
import {type CaptureWish, capture} from '@/platform/webrtc'
import {isMicrophoneShared, onMicrophoneTaken, takeMicrophone} from '@/state/microphone'
import type {Run} from './run'

/** Whoever talks has the phone's sound as in a call. */
let talker: Run | undefined

/** For who listens, and as it was before. */
export function setAudio(mode: AudioMode = {}) {
  void setAudioMode(mode).catch(() => {})
}

/** The loudspeaker takes the place of the earpiece. */
function enterCall(run: Run, mode: AudioMode) {
  setAudio(mode)
  talker = run
  try {
    startCallAudio('video')
    forceLoudspeaker(true)
  } catch {
    // The live is heard without it.
  }
}

/** The call's sound may be somebody else's: of a table whose people talk, or of a call. */
function leaveCall(run: Run) {
  if (talker !== run) return
  talker = undefined
  try {
    forceLoudspeaker(false)
    stopCallAudio()
  } catch {}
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
  const follow = () => {
    hush()
    // With no other mode: that could reach the phone after what the call sets.
    if (isMicrophoneShared()) leaveCall(run)
    else enterCall(run, mode)
  }
  follow()
  run.onEnd(() => {
    leaveCall(run)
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
