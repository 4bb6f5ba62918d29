import type {DocumentEntity} from '@/lib/library/api/types'

export interface EntityIndex {
  /** By the words that name them, in small letters. */
  slugByText: Map<string, string>
  /** Finds any of those words. It keeps its place between searches. */
  regex: RegExp
}

const escaped = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')

/** The names of a document's text; null where there are none. Of two that begin alike, the longer wins. */
export function buildEntityIndex(entities?: readonly DocumentEntity[]): EntityIndex | null {
  const slugByText = new Map<string, string>()
  for (const {text_in_doc, slug} of entities ?? []) {
    if (text_in_doc && slug) slugByText.set(text_in_doc.toLowerCase(), slug)
  }
  if (!slugByText.size) return null
  const names = [...slugByText.keys()].sort((a, b) => b.length - a.length)
  return {slugByText, regex: new RegExp(`(${names.map(escaped).join('|')})`, 'gi')}
}
