import {readSoundLength} from '@/lib/video-editor/sound-length'
import {pickDocument} from '@/platform/documents'
import {addAudioClip, getEditorState} from '@/state/video-editor/store'

/** Of a sound that doesn't tell how long it is. */
const UNKNOWN_MS = 30_000

/** Puts a sound behind the last one. Its length is read where nobody told it. */
export async function addSound(uri: string, title: string, durationMs?: number) {
  const {jobId} = getEditorState()
  const length = durationMs || (await readSoundLength(uri)) || UNKNOWN_MS
  if (getEditorState().jobId === jobId) addAudioClip(uri, title, length)
}

export async function addSoundOfPhone() {
  const {jobId} = getEditorState()
  const file = await pickDocument('audio/*').catch(() => undefined)
  if (!file || getEditorState().jobId !== jobId) return
  await addSound(file.uri, file.name?.replace(/\.[^.]*$/, '') || 'My Audio')
}
