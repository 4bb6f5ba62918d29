import type {EditorClip} from './composition'

/** The mark of one's own voice among the sounds. It is never shown as it stands. */
export const VOICE_OVER = 'Voice-over'

/** The sounds in use, by their names. */
export const soundEntries = (clips: readonly EditorClip[]): string[] =>
  clips.flatMap(clip =>
    clip.type === 'audio' && clip.title && clip.title !== VOICE_OVER ? [`🎵 ${clip.title}`] : [],
  )
