import {makeMutable} from 'react-native-reanimated'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** By this name screens open from the island. */
export const INBOX = 'inbox'

/** What the inbox island was last opened with. */
export interface InboxSummons {
  atMyProfile: boolean
  accounts: boolean
  search: boolean
  typing: boolean
  /** The island is to listen. `voiceAt` tells one request from the next, 0 without one. */
  voice: unknown
  voiceAt: number
  /** The assistant's conversation in front. */
  openChat: {id: string; title?: string} | null
  /** The hub page to open on, with the tool session that it is to continue. */
  page: string | null
  pageSession: string | null
  /** A question for the assistant to take up at once; the hidden context is never shown. */
  ask: {text: string; hiddenContext?: string} | null
  openRoom: unknown
}

interface Inbox {
  open: boolean
  summons: InboxSummons
}

const FRESH = {
  accounts: false,
  search: false,
  typing: false,
  voice: null,
  voiceAt: 0,
  openChat: null,
  page: null,
  pageSession: null,
  ask: null,
}
const CLOSED: Inbox = {open: false, summons: {...FRESH, atMyProfile: false, openRoom: null}}

const store = createStore(CLOSED, 'always')
let wasWhole = false

/** An open island takes up a new voice request and nothing else: push a hub page onto it instead. */
export function openSpineInbox(summons?: Partial<InboxSummons>) {
  const {open, summons: before} = store.get()
  if (open) {
    const {voice} = summons ?? {}
    if (voice) store.set({open, summons: {...before, voice, voiceAt: Date.now()}})
    return
  }
  const voiceAt = summons?.voice ? Date.now() : 0
  store.set({open: true, summons: summons ? {...before, ...FRESH, voiceAt, ...summons} : before})
}

export function closeSpineInbox() {
  const now = store.get()
  if (now.open) store.set({...now, open: false})
}

export const isSpineInboxOpen = () => store.get().open
export const useSpineInboxOpen = () => store.useValue(({open}) => open)
/**
 * For what asks once; the island itself follows the store. So are `spineInboxAtMyProfile` and
 * `spineInboxWasWhole`.
 */
export const spineInboxSummons = () => store.get().summons
export const useSpineInboxSummons = () => store.useValue(({summons}) => summons)
export const spineInboxAtMyProfile = () => store.get().summons.atMyProfile

/** Whether the island filled the page when it was last left. */
export const spineInboxWasWhole = () => wasWhole
export function setSpineInboxWhole(whole: boolean) {
  wasWhole = whole
}

/** How far the island is open, for all that moves with it. */
export const inboxIslandProgress = makeMutable(0)

/** For what gives its place to the island as it opens: there it does. */
export const HANDOFF = 0.05

registerAccountReset('inbox island', () => {
  store.set(CLOSED)
  setSpineInboxWhole(false)
})
