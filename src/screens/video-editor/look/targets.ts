import {clipsOf, findClip, isPicture} from '@/lib/video-editor/composition'
import {getMediaClipAtTime} from '@/lib/video-editor/picture-clip'
import {type EditorState, useEditorStore} from '@/state/video-editor/store'

const selectedPicture = ({composition, selectedClipId}: EditorState) => {
  const clip = findClip(composition.tracks, selectedClipId)
  return clip && isPicture(clip) ? clip : undefined
}

/** The selected clip, if it is a video or a picture. */
export const useSelectedPicture = () => useEditorStore(selectedPicture)

/** The same, or else the one that is seen. */
export const usePictureInSight = () =>
  useEditorStore(
    state =>
      selectedPicture(state) ??
      getMediaClipAtTime(clipsOf(state.composition.tracks, 'video'), state.currentTimeMs),
  )
