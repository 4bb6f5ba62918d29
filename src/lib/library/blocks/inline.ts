import type {EntityIndex} from './entities'

/** A stretch of a paragraph that is drawn in one way. */
interface Run {
  text: string
  mark?: 'bold' | 'italic'
  /** It names this entity. */
  entity?: string
}

const MARKS = /\*\*([^*]+)\*\*|\*([^*]+)\*/g

/** Cuts a paragraph at its marks and, outside of them, at the names in it. */
export function inlineRuns(text: string, entities?: EntityIndex | null): Run[] {
  const runs: Run[] = []
  const plain = (part: string) => {
    if (part) runs.push(...(entities ? namedRuns(part, entities) : [{text: part}]))
  }
  let end = 0
  for (const match of text.matchAll(MARKS)) {
    plain(text.slice(end, match.index))
    const [whole, bold, italic] = match
    runs.push(bold ? {text: bold, mark: 'bold'} : {text: italic, mark: 'italic'})
    end = match.index + whole.length
  }
  plain(text.slice(end))
  return runs
}

function namedRuns(text: string, {slugByText, regex}: EntityIndex): Run[] {
  const runs: Run[] = []
  let end = 0
  regex.lastIndex = 0
  for (let match = regex.exec(text); match; match = regex.exec(text)) {
    const [name] = match
    const entity = slugByText.get(name.toLowerCase())
    if (match.index > end) runs.push({text: text.slice(end, match.index)})
    runs.push(entity ? {text: name, entity} : {text: name})
    end = regex.lastIndex
  }
  if (end < text.length) runs.push({text: text.slice(end)})
  return runs
}
