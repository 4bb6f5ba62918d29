/*
 * Words a question about something named in a text, and puts beside it what the assistant should
 * know of the place where it was found.
 */
import type {QuickAbout, QuickQuestion} from './quick-exchange'

interface Entity {
  name: string
  /** Where it was found. */
  paragraph?: string
  wikipedia_summary?: string
}

const LONGEST_SUMMARY = 1500

/** What to ask of something that is named in a text. */
export function questionAbout(
  {name, paragraph, wikipedia_summary}: Entity,
  {documentTitle, documentAuthor}: QuickAbout,
  isArabic: boolean,
): QuickQuestion {
  const by = documentAuthor ? ` by ${documentAuthor}` : ''
  const lines = [
    documentTitle && `From "${documentTitle}"${by}.`,
    wikipedia_summary && `${name}: ${wikipedia_summary.slice(0, LONGEST_SUMMARY)}`,
  ]
  // Title and summary stand in only when the paragraph is missing or blank. An author without a
  // title adds nothing, since `by` is part of the title's line; `hidden` is then empty and left
  // out.
  const hidden = paragraph?.trim() || lines.filter(Boolean).join('\n')
  const text = isArabic ? `أخبرني عن ${name}` : `Tell me about ${name}`
  return {text, ...(hidden && {hidden})}
}
