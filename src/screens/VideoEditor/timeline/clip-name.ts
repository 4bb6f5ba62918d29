/*
 * Joins a clip's kind, its own words and its length into one translated label for a screen reader.
 */
import {useLingui} from '@lingui/react/macro'
import type {EditorClip} from '@/lib/video-editor/composition'
import {formatClipDuration} from './measures'

/** What a screen reader calls a clip. */
export function useClipName(clip: EditorClip): string {
  const {t} = useLingui()
  const kinds = {
    video: t`Video`,
    image: t`Picture`,
    audio: t`Sound`,
    text: t`Text`,
    sticker: t`Sticker`,
  }
  const own = {text: '', title: '', emoji: '', ...clip}
  const words = own.text || own.title || own.emoji
  // A clip without words of its own leaves just its kind and length.
  return [kinds[clip.type], words, formatClipDuration(clip.durationMs)].filter(Boolean).join(', ')
}
