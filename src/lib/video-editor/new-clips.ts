/*
 * Makes new clips of each type from an id and a few facts about the content, with neutral values
 * for the rest. The makers start from `whole`, which sets the clip at 0 with its full length
 * showing, so finding its place on the timeline is left to the caller.
 */
import type {
  EditorAudioClip,
  EditorImageClip,
  EditorStickerClip,
  EditorTextClip,
  EditorTextStyle,
  EditorVideoClip,
} from './composition'
import {TIMELINE} from './constants'

/** All of a source, at the beginning of the timeline. */
const whole = (id: string, durationMs: number) => ({
  id,
  startMs: 0,
  durationMs,
  trimStartMs: 0,
  trimEndMs: durationMs,
})

/**
 * `hasEdits` compares with this same filter and transition, so other values here would make a
 * fresh video count as edited.
 */
const PLAIN = {
  filter: 'none',
  filterIntensity: 1,
  transition: 'cut',
  transitionDurationMs: 0,
} as const

interface Picture {
  uri: string
  width: number
  height: number
}

/**
 * A film of 5000 ms gets 5000 as `durationMs`, `trimEndMs` and `originalDurationMs`, which agree
 * only while the speed is 1 and nothing is cut.
 */
export const newVideoClip = (
  id: string,
  {durationMs, ...film}: Picture & {durationMs: number},
): EditorVideoClip => ({
  ...whole(id, durationMs),
  ...PLAIN,
  ...film,
  type: 'video',
  originalDurationMs: durationMs,
  speed: 1,
  volume: 1,
})

/**
 * There is no `originalDurationMs`, so `trimmed` sets no upper limit and a picture can grow past
 * its first 3000 ms.
 */
export const newImageClip = (id: string, picture: Picture): EditorImageClip => ({
  ...whole(id, TIMELINE.defaultImageDurationMs),
  ...PLAIN,
  ...picture,
  type: 'image',
})

export const newAudioClip = (
  id: string,
  {durationMs, ...sound}: {uri: string; title: string; durationMs: number},
): EditorAudioClip => ({
  ...whole(id, durationMs),
  ...sound,
  type: 'audio',
  originalDurationMs: durationMs,
  volume: 1,
  fadeIn: false,
  fadeOut: false,
})

export const DEFAULT_TEXT_STYLE: EditorTextStyle = {
  fontFamily: '',
  bold: true,
  italic: false,
  underline: false,
  stroke: false,
  shadow: true,
  fontSize: 32,
  color: '#FFFFFF',
  alignment: 'center',
  animation: 'none',
  positionX: 0.5,
  positionY: 0.5,
}

/**
 * The given style is spread last and wins field by field; a field passed as undefined would also
 * replace its default.
 */
export const newTextClip = (
  id: string,
  text: string,
  style: Partial<EditorTextStyle>,
): EditorTextClip => ({
  ...whole(id, TIMELINE.defaultTextDurationMs),
  type: 'text',
  text,
  style: {...DEFAULT_TEXT_STYLE, ...style},
})

export const newStickerClip = (id: string, emoji: string): EditorStickerClip => ({
  ...whole(id, TIMELINE.defaultStickerDurationMs),
  type: 'sticker',
  emoji,
  positionX: 0.5,
  positionY: 0.5,
  scale: 1,
  rotation: 0,
})
