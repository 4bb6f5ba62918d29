import {clipsOf, type EditorClip, type EditorComposition, endOf, sourceTimeOf} from './composition'
import {inOrder} from './timeline-rules'

/** Pictures without a gap between them. */
interface Stretch {
  fromMs: number
  toMs: number
  /** By how much it comes sooner in the video than on the timeline. */
  earlierMs: number
}

/** Less than this between two pictures is no gap. */
const SHORTEST_GAP_MS = 1

function stretchesOf(pictures: readonly EditorClip[]): Stretch[] {
  const stretches: Stretch[] = []
  for (const clip of inOrder(pictures)) {
    const last = stretches.at(-1)
    if (last && clip.startMs - last.toMs < SHORTEST_GAP_MS) {
      last.toMs = Math.max(last.toMs, endOf(clip))
      continue
    }
    const sentMs = last ? last.toMs - last.earlierMs : 0
    stretches.push({fromMs: clip.startMs, toMs: endOf(clip), earlierMs: clip.startMs - sentMs})
  }
  return stretches
}

/** How long the video is that comes of the pictures. */
export const sentDurationMs = (pictures: readonly EditorClip[]) =>
  stretchesOf(pictures).reduce((sum, {fromMs, toMs}) => sum + toMs - fromMs, 0)

/** What there is of a clip between two times; undefined where there is nothing. */
export function partOf<Clip extends EditorClip>(clip: Clip, fromMs: number, toMs: number) {
  const startMs = Math.max(clip.startMs, fromMs)
  const endMs = Math.min(endOf(clip), toMs)
  if (endMs <= startMs) return
  if (startMs === clip.startMs && endMs === endOf(clip)) return clip
  const edges = [sourceTimeOf(clip, startMs), sourceTimeOf(clip, endMs)]
  return {
    ...clip,
    startMs,
    durationMs: endMs - startMs,
    trimStartMs: Math.min(...edges),
    trimEndMs: Math.max(...edges),
  }
}

/** A clip without what nobody sees or hears of it, where it comes in the video. */
function moved(clip: EditorClip, stretches: Stretch[]): EditorClip[] {
  const parts = stretches.flatMap(({fromMs, toMs, earlierMs}) => {
    const part = partOf(clip, fromMs, toMs)
    return part ? [{...part, startMs: part.startMs - earlierMs}] : []
  })
  const [first] = parts
  const last = parts.at(-1)
  if (!first || !last) return []
  if (clip.type === 'audio') {
    return parts.map((part, index) => ({
      ...part,
      id: index ? `${clip.id}-${index}` : clip.id,
      fadeIn: clip.fadeIn && part === first,
      fadeOut: clip.fadeOut && part === last,
    }))
  }
  if (clip.type !== 'text' && clip.type !== 'sticker') return parts
  const durationMs = endOf(last) - first.startMs
  return [{...first, durationMs, trimStartMs: 0, trimEndMs: durationMs}]
}

/** What is left of a clip when a stretch of the timeline goes, and what comes later moves up. */
export const cutOut = (clip: EditorClip, fromMs: number, toMs: number) =>
  moved(clip, [
    {fromMs: 0, toMs: fromMs, earlierMs: 0},
    {fromMs: toMs, toMs: Number.POSITIVE_INFINITY, earlierMs: toMs - fromMs},
  ])

/**
 * A composition as it is seen and heard: playing jumps over what has no picture, and ends with the last
 * one. So does the video that is made of this.
 */
export function asSeen(composition: EditorComposition): EditorComposition {
  const stretches = stretchesOf(clipsOf(composition.tracks, 'video'))
  if (!stretches.length) return composition
  const tracks = composition.tracks.map(track => ({
    ...track,
    clips: track.clips.flatMap(clip => moved(clip, stretches)),
  }))
  return {...composition, tracks}
}
