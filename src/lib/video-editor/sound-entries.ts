import type {EditorClip} from './composition'

/** The mark of one's own voice among the sounds. It is never shown as it stands. */
export const VOICE_OVER = 'Voice-over'

/** A voice lies over the music, and neither moves the other. */
export const isVoice = (clip: EditorClip) => clip.type === 'audio' && clip.title === VOICE_OVER

/** The sounds in use, by their names. */
export const soundEntries = (clips: readonly EditorClip[]): string[] =>
  clips.flatMap(clip =>
    clip.type === 'audio' && clip.title && !isVoice(clip) ? [`🎵 ${clip.title}`] : [],
  )
