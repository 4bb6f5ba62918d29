import {createStore} from '@/base/store'
import {getStage} from './stage'

/** The assistant's surface over the screen, which takes the questions that are typed in the bar. */
export interface AskSurface {
  isOpen: () => boolean
  open: () => void
  /** A question from the bar, and what it is answered if no answer can be had. */
  ask: (words: string, fallback: string) => void
}

let surface: AskSurface | undefined

/** The ask surface says here how it is reached, and takes it back with null. */
export function bindAskSurface(bound: AskSurface | null) {
  surface = bound ?? undefined
}

export const openAskSurface = () => surface?.open()

/** The surface while it is open: then what is typed is for it. */
export const openAsk = () => (surface?.isOpen() ? surface : undefined)

/** What is typed in the bar is for the business area. */
export const businessOwnsBar = () => getStage().business !== ''

type OpenComposer = (options: {text: string}) => void
const composer = createStore<OpenComposer | null>(null)

/** The post composer says here how it is opened with words from the bar. */
export const bindSpineComposer = (open: OpenComposer | null) => composer.set(() => open)
export const useSpineComposer = () => composer.useValue()
