import {createStore} from '@/base/store'
import {device} from '@/storage'
import type {BusinessKind} from './guess'

export interface BusinessIntent {
  at: number
  source: string
  kind?: BusinessKind
  /** When the offer to start a business was first shown after the last note. */
  seenAt?: number
  tappedAt?: number
}

const PATH = ['businessIntent']
/** An offer that nobody took up goes away. */
const SHOWN_FOR = 7 * 86_400_000

let store: ReturnType<typeof createStore<BusinessIntent | undefined>> | undefined

const intent = () => {
  store ??= createStore(device.get<BusinessIntent>(PATH), 'always')
  return store
}

function write(next: BusinessIntent | undefined) {
  // The phone keeps it first, so that a listener that reads the storage finds what it is told.
  device.set(PATH, next)
  intent().set(next)
}

/** Remembers that somebody means to run a business. Without a kind, the last one known stays. */
export function noteBusinessIntent(source: string, kind?: BusinessKind) {
  const old = intent().get()
  write({at: Date.now(), source, kind: kind ?? old?.kind, tappedAt: old?.tappedAt})
}

/** Takes back what a source noted, unless it was taken up since. */
export function forgetBusinessIntent(source: string) {
  const old = intent().get()
  if (old?.source === source && !old.tappedAt) write(undefined)
}

function stamp(mark: 'seenAt' | 'tappedAt') {
  const old = intent().get()
  if (old && !old[mark]) write({...old, [mark]: Date.now()})
}

export const markBusinessPillSeen = () => stamp('seenAt')
export const markBusinessPillTapped = () => stamp('tappedAt')

/** The business to offer a start for, as long as the offer is fresh or was taken up. */
export function useBusinessIntent(): BusinessIntent | undefined {
  const now = intent().useValue()
  const isShown = now && (now.tappedAt || !now.seenAt || Date.now() - now.seenAt <= SHOWN_FOR)
  return isShown ? now : undefined
}
