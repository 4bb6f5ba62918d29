/** A place on the timeline, and the part of its source that it shows. All in milliseconds. */
interface ClipBase {
  id: string
  startMs: number
  durationMs: number
  trimStartMs: number
  trimEndMs: number
}

export type EditorTransition =
  'cut' | 'dissolve' | 'fade' | 'slide-left' | 'slide-right' | 'zoom-in' | 'zoom-out'

interface PictureLook {
  uri: string
  /** Of the source, in pixels. */
  width: number
  height: number
  filter: string
  /** From 0 to 1. */
  filterIntensity: number
  /** How the clip passes into the next one. */
  transition: EditorTransition
  transitionDurationMs: number
  /** In degrees. */
  rotation?: number
  mirrorX?: boolean
  mirrorY?: boolean
  /** From -100 to 100. */
  brightness?: number
  contrast?: number
  saturation?: number
}

export interface EditorVideoClip extends ClipBase, PictureLook {
  type: 'video'
  /** Length of the source. */
  originalDurationMs: number
  speed: number
  /** 1 is the source's own. */
  volume: number
  isReversed?: boolean
}

export interface EditorImageClip extends ClipBase, PictureLook {
  type: 'image'
}

export interface EditorAudioClip extends ClipBase {
  type: 'audio'
  uri: string
  title: string
  originalDurationMs: number
  volume: number
  fadeIn: boolean
  fadeOut: boolean
}

export type TextAnimation =
  'none' | 'fade-in' | 'fade-out' | 'slide-up' | 'slide-down' | 'scale' | 'bounce' | 'rotate'

export interface EditorTextStyle {
  /** Empty for the app's own. */
  fontFamily: string
  bold: boolean
  italic: boolean
  underline: boolean
  stroke: boolean
  shadow: boolean
  /** From 8 to 120, on a canvas that is 360 wide. */
  fontSize: number
  color: string
  alignment: 'left' | 'center' | 'right'
  animation: TextAnimation
  /** Where its middle stands: parts of the canvas. */
  positionX: number
  positionY: number
}

export interface EditorTextClip extends ClipBase {
  type: 'text'
  text: string
  style: EditorTextStyle
}

export interface EditorStickerClip extends ClipBase {
  type: 'sticker'
  emoji: string
  positionX: number
  positionY: number
  scale: number
  /** In degrees. */
  rotation: number
}

export type EditorPictureClip = EditorVideoClip | EditorImageClip
export type EditorClip = EditorPictureClip | EditorAudioClip | EditorTextClip | EditorStickerClip

export type EditorTrackType = 'video' | 'audio' | 'text' | 'overlay'

export interface EditorTrack {
  id: string
  type: EditorTrackType
  /** Never changed in place: the history keeps them as they are. */
  clips: readonly EditorClip[]
}

export interface EditorComposition {
  /** Of the finished video, in pixels. */
  width: number
  height: number
  fps: number
  tracks: readonly EditorTrack[]
}

/** Any fields of a clip, of whichever type it is. */
export type EditorClipPatch = Partial<
  Omit<EditorVideoClip, 'id' | 'type'> &
    Omit<EditorAudioClip, 'id' | 'type'> &
    Omit<EditorTextClip, 'id' | 'type'> &
    Omit<EditorStickerClip, 'id' | 'type'>
> & {type?: EditorClip['type']}

export const isPicture = (clip: EditorClip): clip is EditorPictureClip =>
  clip.type === 'video' || clip.type === 'image'

export const speedOf = (clip: EditorClip) => {
  'worklet'
  return clip.type === 'video' ? clip.speed : 1
}

export const endOf = (clip: EditorClip) => {
  'worklet'
  return clip.startMs + clip.durationMs
}

export const isUnder = (clip: EditorClip, timeMs: number) =>
  clip.startMs <= timeMs && endOf(clip) > timeMs

export const isBackwards = (clip: EditorClip) => {
  'worklet'
  return clip.type === 'video' && clip.isReversed === true
}

/** Which moment of its source a clip shows at a time of the timeline, both in milliseconds. */
export const sourceTimeOf = (clip: EditorClip, timeMs: number) => {
  const passed = Math.max(0, timeMs - clip.startMs) * speedOf(clip)
  return isBackwards(clip) ? clip.trimEndMs - passed : clip.trimStartMs + passed
}

export const clipsOf = (tracks: readonly EditorTrack[], type: EditorTrackType) =>
  tracks.find(track => track.type === type)?.clips ?? NONE
const NONE: readonly EditorClip[] = []

export function findClipLocation(tracks: readonly EditorTrack[], id: string | null) {
  for (const [trackIndex, {clips}] of tracks.entries()) {
    const clipIndex = clips.findIndex(clip => clip.id === id)
    if (clipIndex >= 0) return {trackIndex, clipIndex}
  }
  return undefined
}

export function findClip(tracks: readonly EditorTrack[], id: string | null) {
  const at = findClipLocation(tracks, id)
  return at && tracks[at.trackIndex]?.clips[at.clipIndex]
}

export const getTrackEndMs = (clips: readonly EditorClip[]) => Math.max(0, ...clips.map(endOf))

const ratioOf = ({width, height}: {width: number; height: number}) => Math.log(width / height)

/** The one of `sizes` whose sides are most like those of a film. */
export const closestShape = <T extends {width: number; height: number}>(
  film: {width: number; height: number},
  sizes: readonly T[],
) =>
  sizes.reduce((best, size) =>
    Math.abs(ratioOf(size) - ratioOf(film)) < Math.abs(ratioOf(best) - ratioOf(film)) ? size : best,
  )
