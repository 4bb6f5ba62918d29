import type {Agent} from '@/atproto/agent'
import {createSlot} from '@/base/slot'

/** What the feed sources must know of whoever reads. */
interface FeedReader {
  contentLanguages(): readonly string[]
  appLanguage(): string
  /** Texts that the reader liked lately, the best liked first. */
  tasteTexts(): string[]
  /** Reads public data as a guest. */
  publicAgent(): Agent
}

export const feedReader = createSlot<[], FeedReader>('feedReader', {
  contentLanguages: () => [],
  appLanguage: () => 'en',
  tasteTexts: () => [],
  publicAgent() {
    throw new Error('Nobody has said who reads the feeds')
  },
})

/** Only a session's own agent tells what stands between the reader and the authors. */
export const readerAgent = (agent: Agent) => (agent.hasSession ? agent : feedReader().publicAgent())

export const acceptLanguage = () => ({'Accept-Language': feedReader().contentLanguages().join(',')})
