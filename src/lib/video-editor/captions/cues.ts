/** A line of captions, from and to a second of the video. */
export interface Cue {
  start: number
  end: number
  text: string
}

const TIME = String.raw`(?:(\d+):)?(\d{1,2}):(\d{2}[.,]\d{3})`
const TIMING = new RegExp(`^${TIME}\\s+-->\\s+${TIME}`)

const ENTITIES: Record<string, string> = {
  amp: '&',
  lt: '<',
  gt: '>',
  nbsp: '\u00a0',
  lrm: '\u200e',
  rlm: '\u200f',
}

const secondsOf = (hours = '0', minutes = '0', seconds = '0') =>
  Number(hours) * 3600 + Number(minutes) * 60 + Number(seconds.replace(',', '.'))

/** The words alone: no marks of voices, colours or ruby. */
const plainText = (lines: string[]) =>
  lines
    .join('\n')
    .replace(/<[^>]*>/g, '')
    .replace(/&(\w+);/g, (all, name) => ENTITIES[name] ?? all)
    .trim()

/** Reads a file of captions ("WEBVTT"). What it can't read, it passes over. */
export function parseCues(file: string): Cue[] {
  const blocks = file.replace(/^\ufeff/, '').split(/\r?\n[ \t]*(?:\r?\n)+/)
  return blocks.flatMap(block => {
    const lines = block.split(/\r?\n/)
    const at = lines.findIndex(line => TIMING.test(line.trim()))
    const timing = lines[at]?.trim().match(TIMING)
    if (!timing) return []
    const [, h1, m1, s1, h2, m2, s2] = timing
    const cue = {start: secondsOf(h1, m1, s1), end: secondsOf(h2, m2, s2)}
    const text = plainText(lines.slice(at + 1))
    return text && cue.end > cue.start ? [{...cue, text}] : []
  })
}

/** What is said at a second. */
export const lineAt = (cues: readonly Cue[], second: number): string =>
  cues
    .filter(({start, end}) => start <= second && second < end)
    .map(({text}) => text)
    // The parts of a long file each hold the line that runs over their edge.
    .filter((text, index, all) => all.indexOf(text) === index)
    .join('\n')
