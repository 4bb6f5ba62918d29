import type {SentencePlace} from './sentence'

export interface StripPick {
  /** Each once in the strip. */
  key: string
  label: string
  /** A place. */
  pin?: boolean
  /** A pick with this opens something, and fills nothing. */
  opens?: 'map'
  value?: SentencePlace
  /** The words that go into the sentence, if not the label. */
  words?: string
}
