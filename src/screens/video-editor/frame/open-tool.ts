import {clipsOf, type EditorClip, findClip, isPicture} from '@/lib/video-editor/composition'
import {getMediaClipAtTime} from '@/lib/video-editor/picture-clip'
import {
  type EditorTool,
  getEditorState,
  selectClip,
  setActiveTool,
} from '@/state/video-editor/store'

/** What each tool can change, where it works on the selected clip. */
const WORKS_ON: Partial<Record<EditorTool, (clip: EditorClip) => boolean>> = {
  edit: () => true,
  speed: isPicture,
  adjust: isPicture,
  audio: ({type}) => type === 'video' || type === 'audio',
}

/** A tool for a clip takes the one that is seen, where none was chosen that it could work on. */
export function openTool(tool: EditorTool) {
  const {selectedClipId, composition, currentTimeMs} = getEditorState()
  const worksOn = WORKS_ON[tool]
  const chosen = findClip(composition.tracks, selectedClipId)
  if (worksOn && !(chosen && worksOn(chosen))) {
    const seen = getMediaClipAtTime(clipsOf(composition.tracks, 'video'), currentTimeMs)
    if (seen && worksOn(seen)) selectClip(seen.id)
  }
  setActiveTool(tool)
}
