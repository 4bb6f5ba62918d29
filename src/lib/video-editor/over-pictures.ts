import {type EditorClip, endOf, isBackwards, isUnder, speedOf} from './composition'
import {TIMELINE} from './constants'
import {cutOut} from './sent'
import {isVoice} from './sound-entries'

type Clips = readonly EditorClip[]

/** Texts, stickers and voices belong to the pictures under them; music plays over all of them. */
const belongsToPicture = (clip: EditorClip) => clip.type !== 'audio' || isVoice(clip)

/** When a film's first moment would be seen, were nothing of it cut off. */
const zeroOf = (clip: EditorClip) => {
  const cut = isBackwards(clip) ? -clip.trimEndMs : clip.trimStartMs
  return clip.startMs - cut / speedOf(clip)
}

/** By how much what a picture shows came to another time. */
function shiftOf(from: EditorClip, to: EditorClip) {
  const isSameFilm = from.type === 'video' && to.type === 'video' && from.uri === to.uri
  if (isSameFilm && isBackwards(from) === isBackwards(to)) return zeroOf(to) - zeroOf(from)
  return from.durationMs === to.durationMs ? to.startMs - from.startMs : 0
}

/** What lies over pictures, after these were moved, pushed on, or run faster or slower. */
export const withPictures = (before: Clips, after: Clips, clips: Clips) =>
  clips.map(clip => {
    const from = before.find(picture => isUnder(picture, clip.startMs))
    const to = after.find(({id}) => id === from?.id)
    if (!from || !to || !belongsToPicture(clip)) return clip
    if (speedOf(from) === speedOf(to)) {
      const shift = shiftOf(from, to)
      return Math.abs(shift) > 0.5 ? {...clip, startMs: Math.max(0, clip.startMs + shift)} : clip
    }
    const pace = to.durationMs / from.durationMs
    const startMs = to.startMs + (clip.startMs - from.startMs) * pace
    if (isVoice(clip)) return {...clip, startMs}
    const durationMs = clip.durationMs * pace
    return {...clip, startMs, durationMs, trimEndMs: clip.trimStartMs + durationMs}
  })

const overlaps = (one: EditorClip, other: EditorClip) =>
  one.startMs < endOf(other) && endOf(one) > other.startMs

/**
 * What lies over pictures, after one of them is `gone` and those behind it, as they stand in `left`, moved
 * up. What lay over that one alone goes with it; a voice that went on before and behind it is in two parts.
 */
export const withoutPicture = (
  gone: EditorClip,
  left: Clips,
  clips: Clips,
  newId: () => string,
): EditorClip[] =>
  clips.flatMap(clip => {
    if (!belongsToPicture(clip)) return [clip]
    const parts = cutOut(clip, gone.startMs, endOf(gone))
    if (!overlaps(clip, gone)) return parts
    return parts
      .filter(part => part.durationMs >= TIMELINE.minClipDurationMs)
      .filter(part => left.some(picture => overlaps(picture, part)))
      .map((part, index) => ({...part, id: index ? newId() : clip.id}))
  })
