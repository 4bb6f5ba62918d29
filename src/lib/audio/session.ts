import {logger} from '@/logger'
import {type AudioMode, setAudioMode} from '@/platform/audio'

type Mode = 'idle' | 'playback' | 'recording'

const MODES: Record<Mode, AudioMode> = {
  idle: {mixes: true},
  playback: {},
  recording: {allowsRecording: true},
}

let current: Mode = 'idle'

async function turn(mode: Mode, failure: string) {
  if (current === mode) return
  try {
    await setAudioMode(MODES[mode])
    current = mode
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
  getCurrentMode: () => current,
}
