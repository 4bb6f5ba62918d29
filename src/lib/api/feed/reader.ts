import type {Agent} from '@/atproto/agent'

/** What the feed sources must know of whoever reads. The state stands above them and fills this in. */
export interface FeedReader {
  contentLanguages(): readonly string[]
  appLanguage(): string
  /** Texts that the reader liked lately, the best liked first. */
  tasteTexts(): string[]
  /** Reads public data as a guest. */
  publicAgent(): Agent
}

let current: FeedReader | undefined

export function setFeedReader(reader: FeedReader) {
  current = reader
}

export function feedReader(): FeedReader {
  if (!current) throw new Error('Nobody has said who reads the feeds')
  return current
}

export const acceptLanguage = () => ({'Accept-Language': feedReader().contentLanguages().join(',')})
