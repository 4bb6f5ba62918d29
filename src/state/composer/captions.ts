import {MAX_CAPTIONS} from '@/lib/composer/limits'
import type {TextFile} from '@/platform/documents'
import type {VideoCaption} from '@/state/video-editor/video-upload/state'

type Captions = readonly VideoCaption[]

/** Adds the files that hold captions, and tells how many do not. `preferred` are the post's languages. */
export function addCaptions(captions: Captions, files: TextFile[], preferred: readonly string[]) {
  const next = [...captions]
  let refused = 0
  for (const {name, text} of files) {
    // Some editors put an invisible mark before the first word.
    const isCaption = text?.replace(/^\uFEFF/, '').startsWith('WEBVTT')
    if (!text || !isCaption || next.length >= MAX_CAPTIONS) {
      refused++
      continue
    }
    const lang = preferred.find(code => !next.some(caption => caption.lang === code)) ?? ''
    next.push({lang, file: {name, text}})
  }
  return {captions: next, refused}
}

/** Each language stands once: the other caption that had it has none now. */
export const withLanguage = (captions: Captions, index: number, lang: string): Captions =>
  captions.map((caption, i) =>
    i === index ? {...caption, lang} : caption.lang === lang ? {...caption, lang: ''} : caption,
  )
