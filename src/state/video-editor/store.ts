import {registerAccountReset, registerTyped} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {
  clipsOf,
  closestShape,
  type EditorClip,
  type EditorClipPatch,
  type EditorComposition,
  type EditorTextClip,
  type EditorTextStyle,
  type EditorTrack,
  type EditorTrackType,
  findClip,
  findClipLocation,
  getTrackEndMs,
  isPicture,
  isUnder,
  speedOf,
} from '@/lib/video-editor/composition'
import {ASPECT_RATIOS} from '@/lib/video-editor/constants'
import {
  newAudioClip,
  newImageClip,
  newStickerClip,
  newTextClip,
  newVideoClip,
} from '@/lib/video-editor/new-clips'
import {withoutPicture, withPictures} from '@/lib/video-editor/over-pictures'
import {isVoice} from '@/lib/video-editor/sound-entries'
import * as rules from '@/lib/video-editor/timeline-rules'

export type EditorTool =
  | 'none'
  | 'edit'
  | 'text'
  | 'audio'
  | 'filters'
  | 'speed'
  | 'format'
  | 'stickers'
  | 'transition'
  | 'adjust'
  | 'overlay'
  | 'effects'
  | 'canvas'

export interface EditorHistoryEntry {
  tracks: readonly EditorTrack[]
  /** When it was taken, since the epoch. */
  timestamp: number
}

interface ExportState {
  isExporting: boolean
  /** In per cent. */
  exportProgress: number
  exportMessage: string
  exportError: string | null
}

export interface EditorState extends ExportState {
  /** Another one with each opening: what comes late for a closed editor is dropped by it. */
  jobId: number
  /** The film that it was opened with. */
  source?: string
  composition: EditorComposition
  /** The size that the canvas had at the opening. */
  openedSize: {width: number; height: number}
  currentTimeMs: number
  isPlaying: boolean
  /** The playhead is moved by hand: it shows that picture, and nothing sounds. */
  isScrubbing: boolean
  selectedClipId: string | null
  activeTool: EditorTool
  /** A voice is spoken into the open panel. It is not in the video yet. */
  isRecording: boolean
  draftText: string | null
  draftTextStyle: EditorTextStyle | null
  /** The text on the timeline that the draft takes the place of. */
  rewrittenClipId: string | null
  history: readonly EditorHistoryEntry[]
  /** The entry that `undo` brings back, or -1. */
  historyIndex: number
}

const TRACKS: EditorTrackType[] = ['video', 'audio', 'text', 'overlay']
const LONGEST_HISTORY = 50

const idle: ExportState = {
  isExporting: false,
  exportProgress: 0,
  exportMessage: '',
  exportError: null,
}

const emptyState = (jobId: number): EditorState => {
  const {width, height} = ASPECT_RATIOS['9:16']
  return {
    ...idle,
    jobId,
    composition: {
      width,
      height,
      fps: 30,
      tracks: TRACKS.map(type => ({id: type, type, clips: []})),
    },
    openedSize: {width, height},
    currentTimeMs: 0,
    isPlaying: false,
    isScrubbing: false,
    selectedClipId: null,
    activeTool: 'none',
    isRecording: false,
    draftText: null,
    draftTextStyle: null,
    rewrittenClipId: null,
    history: [],
    historyIndex: -1,
  }
}

const store = createStore(emptyState(0))

/** What a view takes of the editor, followed by it. */
export const useEditorStore = <T>(select: (state: EditorState) => T): T => store.useValue(select)

/** For timers, frames and callbacks, which read without following. */
export const getEditorState = store.get
export const subscribeToEditor = store.subscribe

const patch = (changes: Partial<EditorState>) => store.set(state => ({...state, ...changes}))

export const uid = () => `clip-${++lastId}`
let lastId = 0

// Opening and closing

/**
 * A cut whose author was sent away in the middle of it, or began another one. Its film may be gone later: it waits in
 * memory alone.
 */
let interrupted: EditorState | undefined

/** Empties the editor and opens it with one film, as it was when its author was sent away from it. */
export function openEditor(film?: {
  uri: string
  durationMs: number
  width: number
  height: number
}): number {
  const before = store.get()
  const state = emptyState(before.jobId + 1)
  const other = film && before.source && before.source !== film.uri ? before : undefined
  store.set(state)
  if (film && film.uri === interrupted?.source) {
    const atRest = {isPlaying: false, isScrubbing: false, isRecording: false}
    store.set({...interrupted, ...idle, ...atRest, jobId: state.jobId})
    interrupted = other
  } else if (film) {
    interrupted = other ?? interrupted
    const {width, height} = closestShape(film, Object.values(ASPECT_RATIOS))
    addVideoClip(film.uri, film.durationMs, film.width, film.height)
    patch({
      source: film.uri,
      composition: {...store.get().composition, width, height},
      openedSize: {width, height},
      selectedClipId: null,
      history: [],
      historyIndex: -1,
    })
  }
  return state.jobId
}

/** Each page closes its own cut: by then another one can be open. */
export const closeEditor = (job = store.get().jobId) =>
  store.set(state => (state.jobId === job ? emptyState(state.jobId + 1) : state))

registerAccountReset('video-editor', () => closeEditor())
registerTyped(() => {
  const left = store.get().source ? store.get() : interrupted
  interrupted = undefined
  return () => {
    interrupted = left
  }
})

// History

/** The drag whose first step is in the history already. */
let dragged: string | undefined

export function pushHistory() {
  dragged = undefined
  store.set(state => {
    const entry = {tracks: state.composition.tracks, timestamp: Date.now()}
    const history = [...state.history.slice(0, state.historyIndex + 1), entry]
    const kept = history.slice(-LONGEST_HISTORY)
    return {...state, history: kept, historyIndex: kept.length - 1}
  })
}

export const canUndo = (state: EditorState) => state.historyIndex >= 0
export const canRedo = (state: EditorState) => state.historyIndex < state.history.length - 2

export function undo() {
  dragged = undefined
  const state = store.get()
  const {composition, historyIndex} = state
  const entry = state.history[historyIndex]
  if (!entry) return
  const isLast = historyIndex === state.history.length - 1
  const now = {tracks: composition.tracks, timestamp: Date.now()}
  patch({
    history: isLast ? [...state.history, now] : state.history,
    composition: {...composition, tracks: entry.tracks},
    historyIndex: historyIndex - 1,
  })
}

export function redo() {
  dragged = undefined
  const state = store.get()
  const entry = state.history[state.historyIndex + 2]
  if (!entry) return
  patch({
    composition: {...state.composition, tracks: entry.tracks},
    historyIndex: state.historyIndex + 1,
  })
}

// Clips

/** What `change` makes of the track that holds the clip. */
function onTrackOf(
  clipId: string,
  change: (clips: readonly EditorClip[], clip: EditorClip) => readonly EditorClip[],
  also: Partial<EditorState> = {},
) {
  const {composition} = store.get()
  const at = findClipLocation(composition.tracks, clipId)
  if (!at) return
  const tracks = composition.tracks.map((track, index) =>
    index === at.trackIndex
      ? {...track, clips: change(track.clips, track.clips[at.clipIndex]!)}
      : track,
  )
  patch({composition: {...composition, tracks}, ...also})
}

function add(type: EditorTrackType, clip: EditorClip, also: Partial<EditorState> = {}) {
  const {composition} = store.get()
  const track = composition.tracks.find(each => each.type === type)
  if (!track) return
  const tracks = composition.tracks.map(each =>
    each === track ? {...track, clips: [...track.clips, clip]} : each,
  )
  patch({composition: {...composition, tracks}, selectedClipId: clip.id, ...also})
}

/** Behind the last clip of its track; the playhead goes there. */
function append(type: EditorTrackType, clip: EditorClip) {
  pushHistory()
  const startMs = getTrackEndMs(clipsOf(store.get().composition.tracks, type))
  add(type, {...clip, startMs}, {currentTimeMs: startMs})
}

/** The playhead goes with it where there is no picture. */
function addAtPlayhead(type: EditorTrackType, clip: EditorClip) {
  pushHistory()
  const {composition, currentTimeMs} = store.get()
  const pictures = clipsOf(composition.tracks, 'video')
  const startMs = rules.placeAtPlayhead(pictures, clip.durationMs, currentTimeMs)
  const isSeen = pictures.some(picture => isUnder(picture, currentTimeMs))
  add(type, {...clip, startMs}, {currentTimeMs: isSeen ? currentTimeMs : startMs})
}

export function addVideoClip(uri: string, durationMs: number, width: number, height: number) {
  append('video', newVideoClip(uid(), {uri, durationMs, width, height}))
}

export function addImageClip(uri: string, width: number, height: number) {
  append('video', newImageClip(uid(), {uri, width, height}))
}

/** A voice speaks at the playhead, over the music; a song comes behind the last one. */
export function addAudioClip(uri: string, title: string, durationMs: number) {
  const sound = newAudioClip(uid(), {uri, title, durationMs})
  if (isVoice(sound)) return addAtPlayhead('audio', sound)
  pushHistory()
  const {tracks} = store.get().composition
  const place = rules.placeForSong(clipsOf(tracks, 'audio'), clipsOf(tracks, 'video'))
  const {startMs, replaced} = place
  if (replaced) onTrackOf(replaced.id, clips => clips.filter(clip => clip !== replaced))
  add('audio', {...sound, startMs}, {currentTimeMs: startMs})
  settleTrackOf(sound.id)
}

export function addTextClip(text: string, style: Partial<EditorTextStyle> = {}) {
  addAtPlayhead('text', newTextClip(uid(), text, style))
}

export function addStickerClip(emoji: string) {
  addAtPlayhead('overlay', newStickerClip(uid(), emoji))
}

export function removeClip(clipId: string) {
  pushHistory()
  const {selectedClipId} = store.get()
  onTrackOf(clipId, clips => rules.without(clips, clipId), {
    selectedClipId: selectedClipId === clipId ? null : selectedClipId,
  })
}

export function moveClip(clipId: string, startMs: number) {
  pushHistory()
  onTrackOf(clipId, (clips, clip) => rules.move(clips, clip, startMs))
}

export function trimClip(clipId: string, trimStartMs: number, trimEndMs: number) {
  pushHistory()
  onTrackOf(clipId, (clips, clip) => rules.trim(clips, clip, trimStartMs, trimEndMs))
}

/** At the playhead, unless told otherwise. What is too short for two stays whole. */
export function splitClipAtPlayhead(clipId: string, timeMs = store.get().currentTimeMs) {
  const {tracks} = store.get().composition
  const clip = findClip(tracks, clipId)
  if (clip && !rules.canSplit(clip)) return
  pushHistory()
  if (!clip) return
  const id = uid()
  const {at} = rules.split([clip], clip, timeMs, id)
  onTrackOf(clipId, clips => rules.split(clips, clip, timeMs, id).clips, {
    selectedClipId: id,
    currentTimeMs: at,
  })
}

export function duplicateClip(clipId: string) {
  pushHistory()
  const id = uid()
  onTrackOf(clipId, (clips, clip) => rules.duplicate(clips, clip, id), {selectedClipId: id})
}

/** Within the step before: puts a clip's track in the order of time. */
const orderTrackOf = (clipId: string) => onTrackOf(clipId, rules.inOrder)

/** What every other track has over the pictures, as `change` leaves it. */
function overPictures(change: (clips: readonly EditorClip[]) => readonly EditorClip[]) {
  const {composition} = store.get()
  const tracks = composition.tracks.map(track =>
    track.type === 'video' ? track : {...track, clips: change(track.clips)},
  )
  patch({composition: {...composition, tracks}})
}

/** Does something with a clip; texts, stickers and voices stay with the pictures that it moves. */
export function keepTogether(change: () => void) {
  const pictures = () => clipsOf(store.get().composition.tracks, 'video')
  const before = pictures()
  change()
  const after = pictures()
  const hasMoved = after.some(({startMs, durationMs}, at) => {
    const was = before[at]
    return was?.startMs !== startMs || was.durationMs !== durationMs
  })
  if (hasMoved) overPictures(clips => withPictures(before, after, clips))
}

/** What follows a clip in time moves up. Over a picture, so does what lies over later ones. */
export function deleteClip(clipId: string) {
  orderTrackOf(clipId)
  const gone = findClip(store.get().composition.tracks, clipId)
  removeClip(clipId)
  if (!gone || !isPicture(gone)) return
  const left = clipsOf(store.get().composition.tracks, 'video')
  overPictures(clips => withoutPicture(gone, left, clips, uid))
}

/** Within the step before: the same, and nothing lies over its neighbour any more. */
export const settleTrackOf = (clipId: string) => onTrackOf(clipId, rules.settle)

function merge(clipId: string, changes: EditorClipPatch) {
  const isPaced = changes.speed !== undefined && changes.durationMs === undefined
  onTrackOf(clipId, (clips, clip) => {
    const merged = {...clip, ...changes} as EditorClip
    if (isPaced) merged.durationMs = (merged.trimEndMs - merged.trimStartMs) / speedOf(merged)
    const changed = clips.map(each => (each === clip ? merged : each))
    return merged.durationMs === clip.durationMs ? changed : rules.settle(changed, merged)
  })
}

/** One finished choice. A new `speed` also gives the clip its new length. */
export function updateClip(clipId: string, changes: EditorClipPatch) {
  pushHistory()
  keepTogether(() => merge(clipId, changes))
}

/** For each value of a drag: all of them are one step, until `endClipDrag`. */
export function dragClip(clipId: string, changes: EditorClipPatch) {
  const drag = [clipId, ...Object.keys(changes)].join()
  if (dragged !== drag) pushHistory()
  dragged = drag
  keepTogether(() => merge(clipId, changes))
}

export function endClipDrag() {
  dragged = undefined
}

// The rest

export const selectClip = (selectedClipId: string | null) => patch({selectedClipId})
export const setCurrentTime = (timeMs: number) => patch({currentTimeMs: Math.max(0, timeMs)})
export const setPlaying = (isPlaying: boolean) => patch({isPlaying})
export const setScrubbing = (isScrubbing: boolean) => patch({isScrubbing})
export const togglePlay = () => store.set(state => ({...state, isPlaying: !state.isPlaying}))
export const setActiveTool = (activeTool: EditorTool) => patch({activeTool})
export const setRecording = (isRecording: boolean) => patch({isRecording})
export const setDraftText = (draftText: string | null, draftTextStyle: EditorTextStyle | null) =>
  patch({draftText, draftTextStyle})

/** Opens a text that stands on the picture, to be written anew. */
export function rewriteText({id, text, style}: EditorTextClip) {
  patch({
    draftText: text,
    draftTextStyle: style,
    rewrittenClipId: id,
    selectedClipId: id,
    activeTool: 'text',
    isPlaying: false,
  })
}

/** Ends the writing: what was typed stands on the picture. Nothing typed leaves nothing there. */
export function finishText(text: string, style: EditorTextStyle) {
  const {rewrittenClipId} = store.get()
  patch({draftText: null, draftTextStyle: null, rewrittenClipId: null, activeTool: 'none'})
  const before = findClip(store.get().composition.tracks, rewrittenClipId)
  if (before?.type !== 'text') {
    if (text) addTextClip(text, style)
  } else if (!text) deleteClip(before.id)
  else if (text !== before.text || JSON.stringify(style) !== JSON.stringify(before.style)) {
    updateClip(before.id, {text, style})
  }
}

/** Of the job that it belongs to: one that is over changes nothing. */
export function setExportState(changes: Partial<ExportState>, jobId = store.get().jobId) {
  if (jobId === store.get().jobId) patch(changes)
}

/** The size of the finished video; clips stay as they are. */
export const setCanvasSize = (width: number, height: number) =>
  store.set(state => ({...state, composition: {...state.composition, width, height}}))

/** The video ends with its pictures, however long a sound goes on. */
export const totalDurationOf = ({composition}: EditorState) =>
  getTrackEndMs(clipsOf(composition.tracks, 'video'))

export const getTotalDurationMs = () => totalDurationOf(store.get())
