import type {MediasoupClient} from '@/lib/streaming/MediasoupClient'
import {type AudioMode, setAudioMode} from '@/platform/audio'
import {forceLoudspeaker, startCallAudio, stopCallAudio} from '@/platform/call-audio'
import {capture} from '@/platform/webrtc'
import type {Run} from './run'

/** Listening, or talking as in a call, where the loudspeaker takes the place of the earpiece. */
export function setAudio(talks: boolean, mode: AudioMode = {allowsRecording: talks}) {
  void setAudioMode(mode).catch(() => {})
  try {
    if (!talks) return
    startCallAudio('video')
    forceLoudspeaker(true)
  } catch {
    // The live is heard without it.
  }
}

/** The phone's own sound is as it was before; `mode` is for who goes on listening. */
export function freeAudio(mode: AudioMode = {}) {
  try {
    forceLoudspeaker(false)
    stopCallAudio()
  } catch {}
  void setAudioMode(mode).catch(() => {})
}

export const stopTracks = (stream: MediaStream) => {
  for (const track of stream.getTracks()) track.stop()
}

/** Somebody who listens talks, too, until the run of their microphone ends. */
export async function talkAlong(
  mic: Run,
  transport: MediasoupClient,
  onLocal: (local: MediaStream | undefined) => void,
) {
  const local = mic.own(await capture({}), stopTracks)
  onLocal(local)
  mic.onEnd(() => {
    transport.stopProducing()
    freeAudio()
    onLocal(undefined)
  })
  setAudio(true)
  await mic.wait(transport.produceStream(local))
}
