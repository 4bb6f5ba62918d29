import {
  type EditorClip,
  type EditorPictureClip,
  isPicture,
  isUnder,
} from '@/lib/video-editor/composition'
import {inOrder} from '@/lib/video-editor/timeline-rules'

/** The picture that is seen at a time: where there is none, the last one. */
export function getMediaClipAtTime(
  clips: readonly EditorClip[],
  timeMs: number,
): EditorPictureClip | undefined {
  const pictures = inOrder(clips).filter(isPicture)
  return pictures.find(clip => isUnder(clip, timeMs)) ?? pictures.at(-1)
}
