import {createHash} from 'node:crypto'

/**
 * The texts are written in the library's own format, with two marks that only the sandbox knows: "[@]" becomes
 * the time at which the voice is there, and " ^2" at a line's end makes it a quote of that importance.
 */
export interface Line {
  text: string
  isTimed: boolean
  /** 0: it has no English yet. */
  importance?: number
  /** What a voice reads of it. Headings are not read. */
  spoken?: {speaker?: string; text: string}
}

const FORM = /^(\[@\])? *(.*?)(?: \^(\d))?$/
const SPEAKER = /^\*\*([^*]+):\*\* */
const MARKER = /^(?:[-•>]|\d+\.) +/

export const linesOf = (source: string): Line[] =>
  source
    .trim()
    .split('\n')
    .map(line => {
      const [, time, text = '', importance] = line.match(FORM) ?? []
      const speaker = text.match(SPEAKER)?.[1]
      const words = text.replace(SPEAKER, '').replace(MARKER, '').replaceAll('*', '')
      return {
        text,
        isTimed: Boolean(time),
        importance: importance === undefined ? undefined : Number(importance),
        spoken: words && !text.startsWith('#') ? {speaker, text: words} : undefined,
      }
    })

/** Tells whether a recording is still of this text. */
export const printOf = (lines: Line[]) =>
  createHash('sha256')
    .update(JSON.stringify(lines.flatMap(({spoken}) => spoken ?? [])))
    .digest('hex')
    .slice(0, 12)
