/*
 * Puts a clip into words for a screen reader: its kind, then its text, title or emoji, then its
 * length.
 */
import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import type {EditorClip} from '@/lib/video-editor/composition'
import {VOICE_OVER} from '@/lib/video-editor/sound-entries'
import {formatClipDuration} from './measures'

/** A recorded voice has a mark for its name. */
export function useSoundTitle(title: string): string {
  const {t} = useLingui()
  return title === VOICE_OVER ? t`Voice-over` : title
}

/** What a screen reader calls a clip. */
export function useClipName(clip: EditorClip): string {
  const {listed} = useReading()
  const {t, i18n} = useLingui()
  const kinds = {
    video: t`Video`,
    image: t`Picture`,
    audio: t`Sound`,
    text: t`Text`,
    sticker: t`Sticker`,
  }
  // The defaults are spread first, so a field that the clip has replaces its default, and the
  // lines below can read all three whatever the clip's type.
  const own = {text: '', title: '', emoji: '', ...clip}
  const title = useSoundTitle(own.title)
  const words = own.text || title || own.emoji
  return listed([kinds[clip.type], words, formatClipDuration(clip.durationMs, i18n)])
}
