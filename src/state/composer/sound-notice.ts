import type {Post} from '@/atproto/lexicon/feed'
import {RichText} from '@/atproto/rich-text/rich-text'
import {utf8Length} from '@/atproto/rich-text/utf8'

const MARKER = '\u200B\u200C\u200B'
const NOTICE = 'This post uses a sound. View on Mirvak for the full experience.'

/** Other clients show this sentence at the end of a post with a sound. Here its marker hides it. */
export const appendSoundNotice = (text: string) => `${text.trimEnd()}\n\n${MARKER}${NOTICE}`

export const hasSoundNotice = (text: string) => text.includes(MARKER)

export function stripSoundNotice(text: string): string {
  const at = text.indexOf(MARKER)
  return at < 0 ? text : text.slice(0, at).trimEnd()
}

/** A post's words as the app shows them everywhere: what is written for other clients stays away. */
export function readableText({text = '', facets}: Pick<Post, 'text' | 'facets'>): RichText {
  if (!hasSoundNotice(text)) return new RichText({text, facets})
  const own = stripSoundNotice(text)
  const end = utf8Length(own)
  return new RichText({text: own, facets: facets?.filter(({index}) => index.byteEnd <= end)})
}
