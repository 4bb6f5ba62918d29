import {createSlot} from '@/base/slot'
import {isSpineInboxOpen, openSpineInbox} from '@/state/messages/inbox-island/inbox'
import {clearForHubPages} from '@/state/messages/inbox-island/stage'
import {openRidePage} from '@/state/rides/open'
import {pushHubPage} from '@/state/shell/hub/entries'
import {openInFront} from '@/state/shell/islands/open-from-island'
import {
  getStage,
  type RoomPage,
  type StageHold,
  setHold,
  setStage,
  useStage,
} from '@/state/shell/spine/stage'

// What the explore page knows of the stage above it. The stage itself keeps it.

export const useExploreHere = () => useStage(({here}) => here)

export const currentHold = () => getStage().hold
export const useRiding = () => useStage(({hold}) => hold !== 'none')
export const setRiding = (on: boolean, source: Exclude<StageHold, 'none'> = 'ride') =>
  setHold(on ? source : 'none')

/** A room of the assistant: "ride", "eat", "money" and the like. */
interface AskRoom extends RoomPage {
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
  clearForHubPages()
  if (isSpineInboxOpen()) pushHubPage({name, session})
  else openSpineInbox({page: name, pageSession: session ?? null})
}
export const useAskRoom = () => useStage(({room}) => (room ? (room.stack[0] as AskRoom) : null))

/** What was searched for over a conversation becomes a line of it. */
export const keepSearchInTalk = createSlot<[string], void>(
  'keepSearchInTalk',
  undefined,
  'the conversation on Home',
)

export const setAskResults = (results: {query: string} | null) => setStage({results})
