import {createStore} from '@/base/store'
import {isRecord} from '@/base/values'
import {between} from '@/lib/games/voice/between'
import {Storage} from '@/storage'

/** How somebody is heard on this phone, at whichever table. */
export interface PeerPref {
  volume: number
  muted: boolean
}

interface Kept {
  v: number
  m: boolean
  /** When it was changed last. */
  at: number
}

type Peers = Readonly<Record<string, Kept>>

const PEERS = ['peers']
const MIC_OPENED = ['micOpened']
const MOST = 200
/** What nobody can tell from the full volume is no wish. */
const FULL = 0.995

const store = new Storage({id: 'mirvak_game_voice'})

/** Read at the first use, then kept here. */
let peers: Peers | undefined
let wasMicOpened: boolean | undefined

const version = createStore(0)

function readPeers(): Peers {
  if (!peers) {
    const stored = store.get(PEERS)
    peers = isRecord(stored) ? (stored as Peers) : {}
  }
  return peers
}

const changed = () => version.set(now => now + 1)

export function peerPref(did: string): PeerPref {
  const all = readPeers()
  const kept: unknown = Object.hasOwn(all, did) ? all[did] : undefined
  return isRecord(kept) ? {volume: between(kept.v, 1), muted: !!kept.m} : {volume: 1, muted: false}
}

const timeOf = ([, kept]: [string, Kept]) => (Number.isFinite(kept?.at) ? kept.at : 0)

export function keepPeerPref(did: string, change: Partial<PeerPref>) {
  const before = peerPref(did)
  const volume = between(change.volume ?? before.volume, 1)
  const muted = change.muted ?? before.muted
  const {[did]: _, ...others} = readPeers()
  const isUsual = volume >= FULL && !muted
  let all: Peers = isUsual ? others : {...others, [did]: {v: volume, m: muted, at: Date.now()}}
  const entries = Object.entries(all)
  if (entries.length > MOST) {
    all = Object.fromEntries(entries.sort((a, b) => timeOf(b) - timeOf(a)).slice(0, MOST))
  }
  peers = all
  store.set(PEERS, all)
  changed()
}

export const subscribePeerPrefs = (listener: () => void) => version.subscribe(listener)

/**
 * Another one after each change. For what compares two moments; the app's own road is `subscribePeerPrefs`.
 */
export const peerPrefsVersion = version.get

/** Whether the own microphone was ever opened at a table: before that, one may want to be told of it. */
export function micEverOpened(): boolean {
  wasMicOpened ??= store.get(MIC_OPENED) === true
  return wasMicOpened
}

export function keepMicOpened() {
  if (!micEverOpened()) setMicEverOpened(true)
}

export function setMicEverOpened(flag: boolean) {
  wasMicOpened = flag
  store.set(MIC_OPENED, flag || undefined)
  changed()
}
