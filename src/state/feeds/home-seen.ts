import {map, need, number, or, row, text} from '@/atproto/lexicon/read'
import {device} from '@/storage'

const PATH = ['homeSeen']
const LIFE_MS = 21 * 24 * 3600_000
const MOST = 2000
const SAVE_AFTER_MS = 2000

interface Stored {
  did: string
  seen: Record<string, number>
}

const readStored = row<Stored>({did: need(text), seen: or(map(number), {})})

let loadedDid: string | undefined
/** When each post was first seen, the earliest mark first. */
const seen = new Map<string, number>()
let isSaving = false

function load(did: string) {
  if (did === loadedDid) return
  loadedDid = did
  seen.clear()
  const stored = device.get(PATH, readStored)
  if (stored?.did === did) {
    for (const [key, time] of Object.entries(stored.seen ?? {})) seen.set(key, time)
  }
  prune()
}

function prune() {
  const now = Date.now()
  for (const [key, time] of seen) if (now - time > LIFE_MS) seen.delete(key)
  for (const key of seen.keys()) {
    if (seen.size <= MOST) break
    seen.delete(key)
  }
}

function save() {
  isSaving = false
  if (loadedDid) device.set(PATH, {did: loadedDid, seen: Object.fromEntries(seen)})
}

/** The account was shown these posts. What was marked before keeps its time. */
export function markHomeSeen(did: string, keys: readonly string[]) {
  load(did)
  const now = Date.now()
  const added = keys.filter(key => !seen.has(key))
  if (!added.length) return
  for (const key of added) seen.set(key, now)
  prune()
  if (!isSaving) setTimeout(save, SAVE_AFTER_MS)
  isSaving = true
}

/** What the account had been shown before this time. */
export function homeSeenBefore(did: string, time: number): ReadonlySet<string> {
  load(did)
  return new Set([...seen].flatMap(([key, at]) => (at < time ? key : [])))
}
