export interface ListItem {
  /** As its author wrote it; none for a bullet. */
  number?: string
  text: string
}

const BULLET = /^[-*•]\s(.+)$/s
const NUMBERED = /^(\d+)\.\s(.+)$/s

/** The rows of a "list" block. */
export const listItems = (content: string): ListItem[] =>
  content.split('\n').map(line => {
    const numbered = line.match(NUMBERED)
    if (numbered) return {number: numbered[1], text: numbered[2]}
    return {text: line.match(BULLET)?.[1] ?? line.trim()}
  })
