import {
  type EditorClip,
  type EditorClipPatch,
  findClip,
  speedOf,
} from '@/lib/video-editor/composition'
import {readSoundLength} from '@/lib/video-editor/sound-length'
import {pickDocument} from '@/platform/documents'
import {type MediaFile, pickMedia} from '@/platform/photos'
import {addImageClip, addVideoClip, getEditorState, updateClip} from '@/state/video-editor/store'

const isFilm = ({mime}: MediaFile) => mime.startsWith('video/')

/** From the phone's library; nothing when it is closed, or doesn't open. */
const pick = async (): Promise<MediaFile | undefined> => {
  const files = await pickMedia({kinds: ['videos', 'images'], selectionLimit: 1}).catch(() => [])
  return files[0]
}

/** What a picker tells of a film may lack its length and sides. */
const UNKNOWN = {duration: 10_000, width: 1080, height: 1920}

export async function addClip() {
  const {jobId} = getEditorState()
  const file = await pick()
  if (!file || getEditorState().jobId !== jobId) return
  const width = file.width || UNKNOWN.width
  const height = file.height || UNKNOWN.height
  if (isFilm(file)) addVideoClip(file.path, file.duration || UNKNOWN.duration, width, height)
  else addImageClip(file.path, width, height)
}

export const canReplace = (clip: EditorClip | undefined) => !!clip && 'uri' in clip

/** Puts another file in the place of the selected clip's. */
export async function handleReplace() {
  const {selectedClipId, composition} = getEditorState()
  const clip = findClip(composition.tracks, selectedClipId)
  if (!clip || !canReplace(clip)) return
  const changes = await (clip.type === 'audio' ? anotherSound(clip) : anotherPicture(clip))
  // It may be gone by the time that the library closes.
  const isThere = findClip(getEditorState().composition.tracks, clip.id)
  if (changes && isThere) updateClip(clip.id, changes)
}

const whole = (lengthMs: number) => ({trimStartMs: 0, trimEndMs: lengthMs})

async function anotherSound({durationMs}: EditorClip): Promise<EditorClipPatch | undefined> {
  const file = await pickDocument('audio/*').catch(() => undefined)
  if (!file) return
  const length = (await readSoundLength(file.uri)) ?? durationMs
  return {
    uri: file.uri,
    title: file.name || 'Audio',
    durationMs: length,
    originalDurationMs: length,
    ...whole(length),
  }
}

async function anotherPicture(clip: EditorClip): Promise<EditorClipPatch | undefined> {
  const file = await pick()
  if (!file) return
  const {path: uri, duration, width, height} = file
  const sides = width && height ? {width, height} : {}
  if (!isFilm(file)) return {...asImage, uri, ...sides, ...whole(clip.durationMs)}
  const length = duration || clip.durationMs
  const pace = clip.type === 'video' ? {} : {speed: 1, volume: 1}
  return {
    type: 'video',
    uri,
    ...sides,
    ...pace,
    durationMs: length / speedOf(clip),
    originalDurationMs: length,
    ...whole(length),
  }
}

/** What films have and pictures don't. */
const asImage: EditorClipPatch = {
  type: 'image',
  originalDurationMs: undefined,
  speed: undefined,
  volume: undefined,
  isReversed: undefined,
}
