import {type EditorAudioClip, endOf} from '@/lib/video-editor/composition'

/** How long a sound takes to come and to go. */
const FADE_MS = 1000

export function volumeAt(clip: EditorAudioClip, timeMs: number): number {
  const fade = Math.min(FADE_MS, clip.durationMs / 2)
  const coming = clip.fadeIn ? (timeMs - clip.startMs) / fade : 1
  const going = clip.fadeOut ? (endOf(clip) - timeMs) / fade : 1
  return clip.volume * Math.min(1, Math.max(0, Math.min(coming, going)))
}
