import {createStore} from '@/base/store'
import {getCurrentState} from '@/platform/app-state'

/** The player of the document library, which goes on when the app is left. */
export const AUDIO_OWNER_LIBRARY = 'library-audio'
/** A live that one watches or leads: nothing else is heard beside it. */
export const AUDIO_OWNER_LIVE = 'live'
/** The sound of a talk. */
export const AUDIO_OWNER_TALK = 'space'
export const AUDIO_OWNER_STORY = 'story'

interface Entry {
  pause: () => void
}

/** Everything that can sound by itself. A name that registers again keeps its place. */
const owners = new Map<string, Entry>()

let current: string | null = null
/** What the listeners know: they hear of a new owner once all others have paused. */
const told = createStore<string | null>(null)
let isPausing = false

function pass(owner: string | null) {
  current = owner
  told.set(owner)
}

/** `pause` is called whenever another owner takes the sound. Gives what takes the owner out again. */
export function registerAudioOwner(owner: string, pause: () => void): () => void {
  const entry = {pause}
  owners.set(owner, entry)
  return () => {
    if (owners.get(owner) !== entry) return
    owners.delete(owner)
    releaseAudioFocus(owner)
  }
}

/** Takes the sound: every other owner pauses. */
export function requestAudioFocus(owner: string) {
  // Whoever is being paused can't take the sound back.
  if (owner === current || isPausing) return
  current = owner
  isPausing = true
  for (const [other, {pause}] of [...owners]) {
    if (other === owner) continue
    try {
      pause()
    } catch {
      // The others still have to pause.
    }
  }
  isPausing = false
  told.set(current)
}

export function releaseAudioFocus(owner: string) {
  if (owner === current) pass(null)
}

export const getAudioFocusOwner = () => current

export const subscribeAudioFocus = (listener: () => void) => told.subscribe(() => listener())

/** Somebody watches what has its own sound, and did not ask for another. */
export const isWatchedWithSound = () =>
  getCurrentState() !== 'background' &&
  (current === AUDIO_OWNER_LIVE || current === AUDIO_OWNER_STORY)

export const useAudioFocusOwner = () => told.useValue()

/** For views that rest while another is heard; the app's own road is `registerAudioOwner`. */
export const useHasAudioFocus = (owner: string) => useAudioFocusOwner() === owner
