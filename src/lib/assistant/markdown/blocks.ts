/** A piece of an answer's text, in the answer's small markdown. */
export type Block =
  | {type: 'code'; content: string; lang?: string}
  | {type: 'heading'; content: string; level: 1 | 2 | 3}
  | {type: 'list' | 'text'; content: string}

const FENCE = '```'
const HEADING = /^(#{1,3})\s+(.+)$/
const HEADING_BEGIN = /^#{1,3}\s/
const ITEM = /^(?:[-*•]|\d+\.)\s/

const isItem = (line: string) => ITEM.test(line)
const endsParagraph = (line: string) =>
  !line || line.startsWith(FENCE) || HEADING_BEGIN.test(line) || isItem(line)

export function parseBlocks(text: string): Block[] {
  const lines = text.split('\n')
  const blocks: Block[] = []
  let at = 0
  /** The lines from here on, as long as they belong together. */
  const takeWhile = (belongs: (line: string) => boolean) => {
    const from = at
    while (at < lines.length && belongs(lines[at]!)) at++
    return lines.slice(from, at).join('\n')
  }
  while (at < lines.length) {
    const line = lines[at]!
    if (line.startsWith(FENCE)) {
      at++
      const lang = line.slice(FENCE.length).trim()
      const content = takeWhile(one => !one.startsWith(FENCE))
      at++
      blocks.push({type: 'code', content, ...(lang && {lang})})
      continue
    }
    const [, hashes, title] = HEADING.exec(line) ?? []
    if (hashes && title) {
      at++
      blocks.push({type: 'heading', content: title, level: hashes.length as 1 | 2 | 3})
    } else if (isItem(line)) {
      blocks.push({type: 'list', content: takeWhile(one => isItem(one) || /^\s/.test(one))})
    } else if (endsParagraph(line)) at++
    else blocks.push({type: 'text', content: takeWhile(one => !endsParagraph(one))})
  }
  return blocks
}

export interface ListItem {
  /** "•", or the number as it was written. */
  marker: string
  text: string
  /** How far inside other items it stands. */
  depth: number
}

const MOST_DEPTH = 3

/** The items of a list block. An indented line is an item of an item, or goes on with the one above. */
export function listItems(content: string): ListItem[] {
  const items: ListItem[] = []
  /** The items around the next one, the outermost first. */
  const around: {indent: number; depth: number}[] = []
  for (const line of content.split('\n')) {
    const [, spaces = '', sign, text = ''] = /^(\s*)([-*•]|\d+\.)\s+(.*)$/.exec(line) ?? []
    const last = items.at(-1)
    if (!sign) {
      if (last && line.trim()) last.text += `\n${line.trim()}`
      continue
    }
    const indent = spaces.replaceAll('\t', '    ').length
    while (around.length && around.at(-1)!.indent >= indent) around.pop()
    const parent = around.at(-1)
    const depth = parent ? Math.min(parent.depth + 1, MOST_DEPTH) : 0
    around.push({indent, depth})
    items.push({marker: /\d/.test(sign) ? sign : '•', text, depth})
  }
  return items
}
