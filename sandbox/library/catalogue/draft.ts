/** How the documents are written down. Their texts lie in `../texts`, each under its slug. */

type Language = 'en' | 'fr' | 'ar'

export type DocumentDraft = {
  slug: string
  title: string
  subtitle?: string
  summary: string
  /** The slug of the author. */
  by: string
  topics: string[]
  type: 'essay' | 'article' | 'talk' | 'interview' | 'story' | 'book_excerpt'
  /** It came out so many days ago. */
  days: number
  /** How often it was opened. */
  reads: number
  /** English, where nothing else is said. */
  lang?: Language
  /** Its Arabic twin, whose text is called "slug.ar". */
  arabic?: {title: string; subtitle?: string; summary: string}
  /** Somebody reads it aloud; "film" is the sound of a film. */
  voice?: 'sound' | 'film'
  /** The twin is read aloud, too. */
  dub?: boolean
  /** The id of its video elsewhere. */
  video?: string
  source?: string
  /** Names in the text that can be looked up. */
  entities?: string[]
}
