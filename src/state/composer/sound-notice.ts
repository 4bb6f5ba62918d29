const MARKER = '\u200B\u200C\u200B'
const NOTICE = 'This post uses a sound. View on Mirvak for the full experience.'

/** Other clients show this sentence at the end of a post with a sound. Here its marker hides it. */
export const appendSoundNotice = (text: string) => `${text.trimEnd()}\n\n${MARKER}${NOTICE}`

export const hasSoundNotice = (text: string) => text.includes(MARKER)

export function stripSoundNotice(text: string): string {
  const at = text.indexOf(MARKER)
  return at < 0 ? text : text.slice(0, at).trimEnd()
}
