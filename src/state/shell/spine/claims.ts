import type {PostView} from '@/atproto/lexicon/feed'
import {createSlot} from '@/base/slot'
import {getStage} from './stage'

/** The assistant's surface over the screen, which takes the questions that are typed in the bar. */
export interface AskSurface {
  isOpen: () => boolean
  /** With the clip that it is opened from, if there is one. */
  open: (clip?: PostView) => void
  /**
   * A question from the bar, and what it is answered if no answer can be had. It is not taken while
   * the one before is being answered.
   */
  ask: (words: string, fallback: string) => boolean
}

export const askSurface = createSlot<[], AskSurface | undefined>(
  'askSurface',
  undefined,
  'the foot of the main edition',
)

export const openAskSurface = (clip?: PostView) => askSurface()?.open(clip)

/** The surface while it is open: then what is typed is for it. */
export function openAsk(): AskSurface | undefined {
  const surface = askSurface.isFilled() ? askSurface() : undefined
  return surface?.isOpen() ? surface : undefined
}

/** What is typed in the bar is for the business area. */
export const businessOwnsBar = () => getStage().business !== ''
