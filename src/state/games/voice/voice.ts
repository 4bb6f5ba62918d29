import type {VoiceInput} from './game-voice'
import {useGameVoice} from './useGameVoice'

export {
  getVoiceDuck,
  isSpeaking,
  subscribeVoiceDuck,
  useSpeaking,
  useVoiceDuck,
  useVoiceLevel,
} from './levels'

/** What a table's screen needs to let its people talk, under the names of its buttons. */
export function useTableVoice(input: VoiceInput) {
  const voice = useGameVoice(input)
  const {micOn, micBusy, deafened, toggleMic, toggleDeafened} = voice
  const {heard, connected, take, setPeers, stop, micDenied} = voice
  const {volumes, setPeerVolume, mutePeer} = voice
  return {
    /** The own microphone. Everybody begins with it off. */
    on: micOn,
    busy: micBusy,
    toggle: toggleMic,
    micDenied,
    /** What the others say. */
    sound: !deafened,
    toggleSound: toggleDeafened,
    heard,
    connected,
    volumes,
    setPeerVolume,
    mutePeer,
    take,
    setPeers,
    stop,
    voice,
  }
}

export type TableVoice = ReturnType<typeof useTableVoice>
