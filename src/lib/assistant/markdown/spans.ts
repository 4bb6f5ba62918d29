import {parseBlocks} from './blocks'

export interface Span {
  /** A letter for the kind, and where it starts. */
  key: string
  kind: 'text' | 'bold' | 'italic' | 'code' | 'link'
  text: string
}

const MARKED = /\*\*([^*]+)\*\*|\*([^*]+)\*|`([^`]+)`|\[([^[\]]+)\]\([^)]{1,2000}\)/g
const KINDS = ['bold', 'italic', 'code', 'link'] as const

/** Bold, italic, code and links; none of them holds another. */
export function parseSpans(text: string): Span[] {
  const spans: Span[] = []
  let end = 0
  for (const match of text.matchAll(MARKED)) {
    const {index} = match
    if (index > end) spans.push({key: `t${end}`, kind: 'text', text: text.slice(end, index)})
    const which = KINDS.findIndex((_, at) => match[at + 1] !== undefined)
    const kind = KINDS[which]!
    spans.push({key: `${kind[0]}${index}`, kind, text: match[which + 1]!})
    end = index + match[0].length
  }
  if (end < text.length) spans.push({key: `e${end}`, kind: 'text', text: text.slice(end)})
  return spans
}

const bare = (text: string) =>
  parseSpans(text)
    .map(span => span.text)
    .join('')

/** The words alone, as they are read aloud or copied. */
export const plainOf = (text: string) =>
  parseBlocks(text)
    .map(block => {
      if (block.type === 'code') return block.content
      if (block.type !== 'list') return bare(block.content)
      return block.content
        .replace(/^(\s*)[-*•]\s+/gm, '$1')
        .split('\n')
        .map(bare)
        .join('\n')
    })
    .join('\n\n')
