/*
 * Decides by elimination: a sound, text or overlay clip settles it, then the number and type of
 * the video clips, and only a lone video has its fields compared with untouched values.
 */
import {clipsOf, type EditorComposition} from './composition'

/** Whether a composition is more than one video as it came. */
export function hasEdits({tracks}: EditorComposition): boolean {
  if (clipsOf(tracks, 'audio').length || clipsOf(tracks, 'text').length) return true
  if (clipsOf(tracks, 'overlay').length) return true
  const [clip, ...others] = clipsOf(tracks, 'video')
  if (!clip) return false
  if (others.length || clip.type !== 'video') return true
  const {brightness, contrast, saturation, rotation, mirrorX, mirrorY, isReversed} = clip
  // `filterIntensity` is left out, as it means nothing without a filter; an adjustment set back to
  // 0 is falsy and counts as none.
  return (
    clip.filter !== 'none' ||
    clip.speed !== 1 ||
    clip.volume !== 1 ||
    clip.trimStartMs > 0 ||
    clip.trimEndMs < clip.originalDurationMs ||
    clip.transition !== 'cut' ||
    !!(brightness || contrast || saturation || rotation || mirrorX || mirrorY || isReversed)
  )
}
