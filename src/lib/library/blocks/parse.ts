/** One piece of a library text, as it is drawn. */
export interface DocumentBlock {
  type: 'text' | 'heading' | 'blockquote' | 'list' | 'speaker' | 'timestamp'
  content: string
  /** Of a heading: 2, 3 or 4. */
  level?: number
}

/** A line that begins otherwise is a paragraph, as nearly all are. */
const MAY_BE_MORE = /^[\d[#*>•-]/
const TITLE = /^#\s+(\S.*)?$/s
const BYLINE = /^\*\*[^*]+\*\*\s*\|/
const STANDFIRST = /^\*[^*]{20,}\*$/
const TIME = /^\[?(\d{1,2}:\d{2}(?::\d{2})?)\]?$/
const TIMED = /^\[?(\d{1,2}:\d{2}(?::\d{2})?)\]?\s+(\S.*)$/s
const HEADING = /^(#{2,4})\s+(\S.*)$/s
const LIST = /^(?:[-*•]|\d+\.)\s/
const SPEAKER = /^\*\*([^*]+):\*\*(.*)$/s

/**
 * Reads a library text line by line: each is a paragraph of its own, and only the lines of a list belong
 * together. The library draws title, byline and standfirst above the text and leaves them out here; the
 * `whole` text of a bought file has no other place for them.
 */
export function parseBlocks(text: string, whole = false): DocumentBlock[] {
  const lines = text.split('\n')
  const blocks: DocumentBlock[] = []
  for (let at = 0; at < lines.length; at++) {
    const read = blocksOf(lines[at], whole)
    if (read[0]?.type === 'list') {
      const start = at
      while (at + 1 < lines.length && LIST.test(lines[at + 1])) at++
      read[0].content = lines.slice(start, at + 1).join('\n')
    }
    blocks.push(...read)
  }
  return blocks
}

const block = (type: DocumentBlock['type'], content: string): DocumentBlock => ({type, content})

/** Of a list, the first line alone. */
function blocksOf(line: string, whole: boolean): DocumentBlock[] {
  const trimmed = line.trim()
  if (!trimmed) return []
  const plain = [block('text', trimmed)]
  if (!MAY_BE_MORE.test(trimmed)) return plain

  const title = line.match(TITLE)
  if (title) return whole && title[1] ? [{...block('heading', title[1]), level: 2}] : []
  if (BYLINE.test(line) || STANDFIRST.test(line)) return whole ? plain : []

  const time = trimmed.match(TIME)
  if (time) return [block('timestamp', time[1])]
  const timed = line.match(TIMED)
  if (timed) return [block('timestamp', timed[1]), block('text', timed[2])]

  const heading = line.match(HEADING)
  if (heading) return [{...block('heading', heading[2]), level: heading[1].length}]
  if (line.startsWith('> ')) return [block('blockquote', line.slice(2))]
  if (LIST.test(line)) return [block('list', line)]

  const speaker = line.match(SPEAKER)
  if (!speaker) return plain
  const said = speaker[2].trim()
  return [block('speaker', speaker[1]), ...(said ? [block('text', said)] : [])]
}
