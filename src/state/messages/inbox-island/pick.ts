import type {SentencePlace} from './sentence'

export interface StripPick {
  /** Each once in the strip. */
  key: string
  label: string
  /** A place. */
  pin?: boolean
  /** It opens something, and fills nothing. */
  opens?: 'map'
  value?: SentencePlace
  /** What goes into the sentence, if not the label. */
  words?: string
}
