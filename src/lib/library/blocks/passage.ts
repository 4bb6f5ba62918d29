import type {DocumentBlock} from './parse'

/** Twelve letters in a row: a single word of another language makes no text Arabic. */
const ARABIC_RUN = /[\u0600-\u06FF]{12}/

export const isArabicText = (text: string | null | undefined) => !!text && ARABIC_RUN.test(text)

const ACCENTS = /[\u0300-\u036F\u064B-\u0652]/g
const MARKS = /[*_`>#[\]()\u2018\u2019\u201C\u201D"']/g

/** A passage without what differs between a text and those who quote it. */
export const normaliseForMatch = (text: string) =>
  text
    .normalize('NFD')
    .replace(ACCENTS, '')
    .replace(MARKS, '')
    .replace(/\s+/g, ' ')
    .trim()
    .toLowerCase()

/** The block in which a passage begins; -1 where none has it. */
export function blockWith(passage: string, blocks: readonly DocumentBlock[]): number {
  const wanted = normaliseForMatch(passage)
  if (!wanted) return -1
  return blocks.findIndex(({content}) => {
    const text = normaliseForMatch(content)
    return text.includes(wanted) || (text.length > SHORT && wanted.startsWith(text))
  })
}

/** A passage may go on in the next block. A word or two say nothing of that. */
const SHORT = 20
