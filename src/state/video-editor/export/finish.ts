import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {kindOf} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {clipsOf, type EditorComposition} from '@/lib/video-editor/composition'
import {hasEdits} from '@/lib/video-editor/has-edits'
import {DownloadError} from '@/platform/download-error'
import {type EditorState, getEditorState, setExportState, setPlaying} from '../store'
import {ExportError, exportVideo, forgetRender} from './export'
import {extractS3KeyFromUrl, fetchRendered} from './storage'

export interface FinishedVideo {
  uri: string
  width: number
  height: number
  /** Of a video that was made for it: it lies in the storage, too. */
  mediaKey?: string
}

/** What went up for the editor that is open: a second try sends only the rest. */
let sent = {jobId: 0, keys: new Map<string, string>()}
/** The last one: it is not made again while nothing else was cut. */
let made: {of: EditorComposition; video: FinishedVideo} | undefined

/** What kept a video from being made, for the person who cut it. */
function reasonOf(error: unknown): string {
  if (!(error instanceof ExportError)) return cleanError(error)
  if (error.why === 'timeout') return i18n._(msg`Render timed out — please try again`)
  if (error.why === 'render') return error.message
  return kindOf(error.cause) === 'offline'
    ? cleanError(error.cause)
    : i18n._(msg`One of the files could not be uploaded.`)
}

/** A video that nobody touched; undefined when there is something to make. */
function untouched({composition, openedSize}: EditorState): FinishedVideo | undefined {
  const isResized =
    composition.width !== openedSize.width || composition.height !== openedSize.height
  const [clip] = clipsOf(composition.tracks, 'video')
  if (isResized || clip?.type !== 'video' || hasEdits(composition)) return
  return {uri: clip.uri, width: clip.width, height: clip.height}
}

/**
 * Gives the video as it was cut, in a file of this phone. Nothing comes when it can't be made, which
 * the editor's state then tells, nor when the editor was closed meanwhile.
 */
export async function finishVideo(did: string): Promise<FinishedVideo | undefined> {
  const state = getEditorState()
  if (state.isExporting) return
  const {jobId} = state
  setPlaying(false)
  const asItCame = untouched(state)
  if (asItCame) return asItCame
  if (made?.of === state.composition) return made.video

  const tell = (changes: Parameters<typeof setExportState>[0]) => setExportState(changes, jobId)
  const onProgress = (exportProgress: number, exportMessage: string) =>
    tell({exportProgress, exportMessage})
  tell({isExporting: true, exportError: null})
  if (sent.jobId !== jobId) sent = {jobId, keys: new Map()}
  try {
    const {url, width, height} = await exportVideo(state, did, onProgress, sent.keys)
    if (getEditorState().jobId !== jobId) return
    const uri = await fetchRendered(url, `cut-${Date.now()}`).catch(error => {
      // Where the storage gave no answer, or is in trouble, its file is still there.
      if (!(error instanceof DownloadError) || kindOf(error) === 'refused') forgetRender()
      throw error
    })
    if (getEditorState().jobId !== jobId) return
    tell({isExporting: false})
    const video = {uri, width, height, mediaKey: extractS3KeyFromUrl(url)}
    made = {of: state.composition, video}
    return video
  } catch (error) {
    tell({isExporting: false, exportError: reasonOf(error)})
    return
  }
}
