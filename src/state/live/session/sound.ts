import type {MediasoupClient} from '@/lib/live/streaming/MediasoupClient'
import {setAudioMode} from '@/platform/audio'
import {wakeCameras} from '@/platform/kept-cameras'
import {type CaptureWish, capture} from '@/platform/webrtc'
import {isMicrophoneShared, onMicrophoneTaken, takeMicrophone} from '@/state/microphone'
import {holdVoiceAudio} from '@/state/voice-audio/holds'
import type {Run} from './run'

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
 * The room is heard as a call is, which finds a headset, until the run ends. A call and a spoken message are
 * not for the room: `hush` silences who talks until they are over, and the phone's sound is theirs.
 */
export function joinIn(run: Run, hush: () => void, {letsSleep = false} = {}) {
  let release: (() => void) | undefined
  const follow = () => {
    hush()
    if (isMicrophoneShared()) {
      release?.()
      release = undefined
    } else if (!release) {
      // With no mode of its own: that could reach the phone later, and take the sound to the loudspeaker.
      release = holdVoiceAudio({media: 'video', letsSleep})
    }
  }
  follow()
  run.onEnd(() => {
    release?.()
    release = undefined
    // The others' sounds are as before.
    void setAudioMode({}).catch(() => {})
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
}

/** Somebody who listens talks, too, until the run of their microphone ends. */
export async function talkAlong(mic: Run, transport: MediasoupClient, {onLocal, hush}: Voice) {
  const local = await captureFor(mic)
  onLocal(local)
  mic.onEnd(() => {
    transport.stopProducing()
    onLocal(undefined)
  })
  joinIn(mic, hush)
  await mic.wait(transport.produceStream(local))
}
