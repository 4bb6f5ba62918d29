import {logger} from '@/logger'
import {type AudioMode, setAudioMode} from '@/platform/audio'

type Mode = 'idle' | 'playback' | 'recording'

/** For a voice message, which is heard, or spoken, with all else silent. */
export const setVoiceAudioMode = (allowsRecording: boolean) => setAudioMode({allowsRecording})

let current: Mode = 'idle'
/** Somebody else has set another one since. */
let isLent = false

async function turn(mode: Mode, failure: string) {
  if (current === mode && !isLent) return
  try {
    await (mode === 'idle' ? setAudioMode({mixes: true}) : setVoiceAudioMode(mode === 'recording'))
    current = mode
    isLent = false
  } catch (error) {
    const {message} = error as Error
    logger.error(`AudioSessionManager: ${failure}`, {error: message})
  }
}

/** The phone's one audio session, asked for another mode only when it has to change. It never fails. */
export const AudioSessionManager = {
  configureForPlayback: () => turn('playback', 'failed to configure for playback'),
  configureForRecording: () => turn('recording', 'failed to configure for recording'),
  reset: () => turn('idle', 'failed to reset'),
  /** For the assistant's voice, which has a mode of its own and gives the sound back. */
  async lend(mode: AudioMode) {
    isLent = true
    await setAudioMode(mode).catch(() => {})
  },
  /** For the library, which is heard when the app is left, too. It tells a refusal. */
  async configureForLibrary() {
    isLent = true
    await setAudioMode({playsInBackground: true})
  },
  getCurrentMode: () => current,
}
