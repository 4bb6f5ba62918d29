import {
  type EditorClip,
  endOf,
  getTrackEndMs,
  isBackwards,
  isUnder,
  sourceTimeOf,
  speedOf,
} from './composition'
import {TIMELINE} from './constants'
import {isVoice} from './sound-entries'

type Clips = readonly EditorClip[]

const {minClipDurationMs, snapThresholdMs} = TIMELINE

/** What a split leaves on either side at least. */
const SPLIT_MARGIN_MS = 100

export const canSplit = (clip: EditorClip) => clip.durationMs >= 2 * SPLIT_MARGIN_MS

/** Clips of one start keep their order. */
export const inOrder = (clips: Clips): EditorClip[] =>
  [...clips].sort((one, other) => one.startMs - other.startMs)

/** The clips of a track that make room for each other: music, say, and what is spoken over it. */
export function lanesOf(clips: Clips): EditorClip[][] {
  const voices = clips.filter(isVoice)
  const others = clips.filter(clip => !isVoice(clip))
  return voices.length && others.length ? [others, voices] : [[...clips]]
}

const laneOf = (clips: Clips, clip: EditorClip) =>
  clips.filter(other => isVoice(other) === isVoice(clip))

/** Puts clips in the order of time, and pushes on what would lie under the one before. */
export const settle = (clips: Clips, changed?: EditorClip): EditorClip[] =>
  lanesOf(clips).flatMap(lane => {
    if (changed && !laneOf(lane, changed).length) return lane
    let end = 0
    return inOrder(lane).map(clip => {
      const settled = clip.startMs < end ? {...clip, startMs: end} : clip
      end = endOf(settled)
      return settled
    })
  })

/** When a picture is seen next, from a time on; undefined behind the last one. */
const nextSeenMs = (pictures: Clips, timeMs: number): number | undefined =>
  pictures.some(clip => isUnder(clip, timeMs))
    ? timeMs
    : inOrder(pictures).find(({startMs}) => startMs > timeMs)?.startMs

/** Of what is added, less than this is as good as nothing. */
const LEAST_SEEN_MS = 1000

/** What is added at the playhead begins with a picture, and soon enough to be seen or heard. */
export function placeAtPlayhead(pictures: Clips, durationMs: number, playheadMs: number) {
  const endMs = getTrackEndMs(pictures)
  const isLate = playheadMs > endMs - Math.min(durationMs, LEAST_SEEN_MS)
  const wantedMs = isLate ? Math.max(0, endMs - durationMs) : playheadMs
  return nextSeenMs(pictures, wantedMs) ?? playheadMs
}

/** Another song goes behind the last one, or takes its place where the pictures end by then. */
export function placeForSong(sounds: Clips, pictures: Clips) {
  const songs = inOrder(sounds.filter(sound => !isVoice(sound)))
  const behindMs = getTrackEndMs(songs)
  const endMs = getTrackEndMs(pictures)
  const isLate = pictures.length > 0 && endMs - behindMs < LEAST_SEEN_MS
  const replaced = isLate ? songs.findLast(({startMs}) => startMs < endMs) : undefined
  const wantedMs = isLate ? (replaced?.startMs ?? 0) : behindMs
  return {startMs: nextSeenMs(pictures, wantedMs) ?? wantedMs, replaced}
}

const replaced = (clips: Clips, changed: EditorClip) =>
  clips.map(clip => (clip.id === changed.id ? changed : clip))

/** Takes a clip out; those of its lane behind it in the list move up by its length. */
export function without(clips: Clips, id: string): EditorClip[] {
  const index = clips.findIndex(clip => clip.id === id)
  const gone = clips[index]
  if (!gone) return [...clips]
  const behind = laneOf(clips.slice(index + 1), gone)
  return clips.flatMap(clip => {
    if (clip === gone) return []
    if (!behind.includes(clip)) return [clip]
    return [{...clip, startMs: Math.max(0, clip.startMs - gone.durationMs)}]
  })
}

/** Where a clip comes to lie that is held at `startMs`: it clings to the edges of its neighbours. */
export function snap(clips: Clips, moved: EditorClip, startMs: number): number {
  'worklet'
  const isNear = (one: number, other: number) => Math.abs(one - other) < snapThresholdMs
  let start = Math.max(0, startMs)
  for (const other of clips) {
    if (other.id === moved.id) continue
    if (isNear(start, endOf(other))) start = endOf(other)
    if (isNear(start + moved.durationMs, other.startMs)) start = other.startMs - moved.durationMs
    if (isNear(start, other.startMs)) start = other.startMs
  }
  return Math.max(0, start)
}

export const move = (clips: Clips, clip: EditorClip, startMs: number) =>
  settle(replaced(clips, {...clip, startMs: snap(laneOf(clips, clip), clip, startMs)}), clip)

/** The edge of its source that a clip begins or ends with. */
export const sourceEdge = (clip: EditorClip, edge: 'start' | 'end') =>
  (edge === 'start') === isBackwards(clip) ? 'trimEndMs' : 'trimStartMs'

/** The least of its source that a clip shows. */
export const shortestWindow = (clip: EditorClip) => {
  'worklet'
  return minClipDurationMs * Math.max(1, speedOf(clip))
}

/** A clip that shows another part of its source. What it goes on showing stays where it was. */
export function trimmed(clip: EditorClip, trimStartMs: number, trimEndMs: number): EditorClip {
  'worklet'
  const speed = speedOf(clip)
  const shortest = shortestWindow(clip)
  const length = 'originalDurationMs' in clip ? clip.originalDurationMs : undefined
  // What has no source can grow to the left until it begins with the timeline.
  const earliest = length === undefined ? clip.trimStartMs - clip.startMs : 0
  const latest = length ?? Number.POSITIVE_INFINITY
  const end = Math.max(earliest + shortest, Math.min(trimEndMs, latest))
  const start = Math.max(earliest, Math.min(trimStartMs, end - shortest))
  const moved = isBackwards(clip) ? clip.trimEndMs - end : start - clip.trimStartMs
  return {
    ...clip,
    startMs: Math.max(0, clip.startMs + (Math.abs(moved) > 0.5 ? moved / speed : 0)),
    trimStartMs: Math.max(0, start),
    trimEndMs: end - Math.min(0, start),
    durationMs: Math.max(minClipDurationMs, (end - start) / speed),
  }
}

export const trim = (clips: Clips, clip: EditorClip, trimStartMs: number, trimEndMs: number) =>
  settle(replaced(clips, trimmed(clip, trimStartMs, trimEndMs)), clip)

/**
 * Cuts a clip in two; a time beside it means its middle. Of one that plays backwards, what comes later in
 * the source comes first.
 */
export function split(clips: Clips, clip: EditorClip, timeMs: number, newId: string) {
  const isInside = timeMs > clip.startMs && timeMs < endOf(clip)
  const wanted = isInside ? timeMs : clip.startMs + clip.durationMs / 2
  const at = Math.min(
    Math.max(wanted, clip.startMs + SPLIT_MARGIN_MS),
    endOf(clip) - SPLIT_MARGIN_MS,
  )
  const cut = sourceTimeOf(clip, at)
  const [before, behind] = [{trimEndMs: cut}, {trimStartMs: cut}]
  const [one, other] = isBackwards(clip) ? [behind, before] : [before, behind]
  const first: EditorClip = {...clip, ...one, durationMs: at - clip.startMs}
  const second: EditorClip = {
    ...clip,
    ...other,
    id: newId,
    startMs: at,
    durationMs: endOf(clip) - at,
  }
  return {at, clips: clips.flatMap(each => (each.id === clip.id ? [first, second] : [each]))}
}

/** A copy right behind the clip. It may lie over the next one until the track is settled. */
export const duplicate = (clips: Clips, clip: EditorClip, newId: string) =>
  clips.flatMap(each =>
    each.id === clip.id ? [each, {...clip, id: newId, startMs: endOf(clip)}] : [each],
  )
