import {makeMutable} from 'react-native-reanimated'
import {createStore} from '@/base/store'
import {openRidePage} from '@/state/ride/open'
import {pushHubPage} from '../hub/entries'
import {isSpineInboxOpen, openSpineInbox} from '../inbox-island/inbox'
import {openInFront} from '../islands/open-from-island'
import {getStage, type RoomPage, type StageHold, setHold, setStage, useStage} from '../spine/stage'

// What the explore page knows of the stage above it. The stage itself keeps it.

export const useExploreHere = () => useStage(({here}) => here)

export const currentHold = () => getStage().hold
export const useRiding = () => useStage(({hold}) => hold !== 'none')
export const setRiding = (on: boolean, source: Exclude<StageHold, 'none'> = 'ride') =>
  setHold(on ? source : 'none')

/** A room of the assistant: "ride", "eat", "money" and the like. */
export interface AskRoom extends RoomPage {
  /** The question that it opens with; may be empty. */
  text: string
  /** The assistant's tool session that it continues. */
  session?: string
}

/** What the assistant opens to get something done: pages of the inbox island, and the money's own hub. */
export function openAskRoom(text: string, {name, session}: {name: string; session?: string}) {
  if (name === 'ride') openRidePage(text, session)
  if (name === 'money') openInFront('MoneyHub', undefined)
  if (name !== 'eat') return
  if (isSpineInboxOpen()) pushHubPage({name, session})
  else openSpineInbox({page: name, pageSession: session ?? null})
}
export const useAskRoom = () => useStage(({room}) => (room ? (room.stack[0] as AskRoom) : null))

export const setAskResults = (results: {query: string} | null) => setStage({results})

/** The words of a question fly between the results' line and where they land. */
export const keywordFrom = makeMutable({x: 0, y: 0, scale: 1})
export const keywordAway = makeMutable(0)

interface KeywordFlight {
  flying: boolean
  landing: 'bubble' | 'home'
}
const flight = createStore<KeywordFlight>({flying: false, landing: 'bubble'})

export const useKeywordFlight = () => flight.useValue()
export const setKeywordFlying = (flying: boolean) =>
  flight.set(now => (now.flying === flying ? now : {...now, flying}))
export const setFlightLanding = (landing: KeywordFlight['landing']) =>
  flight.set(now => (now.landing === landing ? now : {...now, landing}))
