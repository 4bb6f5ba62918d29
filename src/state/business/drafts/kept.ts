import {useEffect} from 'react'
import {having, map, need, number, or, type Read, text} from '@/atproto/lexicon/read'
import {readWire} from '@/lib/api/mirvak/wire'
import {BLANK_DRAFT, type ProjectDraft} from '@/lib/business/draft/draft'
import {PROJECT_KINDS, type ProjectKind} from '@/lib/business/kind'
import {useSession} from '@/state/session'
import {currentAccount} from '@/state/session/current-account'
import {account, device, useStorage} from '@/storage'

/** An unfinished business, and the question that it has come to. */
export interface KeptDraft {
  at: number
  step: number
  draft: ProjectDraft
}

const readKeptDraft = (value: unknown): KeptDraft | undefined => {
  const kept = having({at: need(number), step: or(number, 0), draft: need(readWire)})(value)
  return kept && {...kept, draft: {...BLANK_DRAFT, ...kept.draft}}
}
const readDrafts: Read<{[Kind in ProjectKind]?: KeptDraft}> = map(readKeptDraft)
type Drafts = ReturnType<typeof readDrafts>

/** An older one is never offered again. */
const KEPT_FOR = 30 * 86_400_000

/** What was answered while nobody was signed in. Whoever signs in next goes on with it. */
const UNOWNED = ['projectWizardDraft']
const own = (did: string) => [did, 'drafts']

const readUnowned = having({at: need(number), step: need(number), draft: need(text)})

const isFresh = ({at}: Pick<KeptDraft, 'at'>) => Date.now() - at <= KEPT_FOR

function takeUnowned(did: string) {
  const entry = device.get(UNOWNED, readUnowned)
  if (!entry) return
  device.remove(UNOWNED)
  try {
    const draft: ProjectDraft = JSON.parse(entry.draft)
    const {kind} = draft
    const before = account.get(own(did), readDrafts) ?? {}
    if (!kind || !isFresh(entry) || (before[kind]?.at ?? 0) >= entry.at) return
    account.set(own(did), {...before, [kind]: {...entry, draft}})
  } catch {
    // Nobody can go on with it.
  }
}

/** The drafts that can be gone on with, the newest first. */
function readable(drafts: Drafts): KeptDraft[] {
  return PROJECT_KINDS.flatMap(kind => drafts?.[kind] ?? [])
    .filter(entry => entry.draft?.kind && isFresh(entry))
    .map(({at, step, draft}) => ({at, step: Math.max(0, Math.trunc(step)), draft}))
    .toSorted((a, b) => b.at - a.at)
}

const ownerNow = () => currentAccount.get()?.did

function draftsOf(did: string): KeptDraft[] {
  takeUnowned(did)
  return readable(account.get(own(did), readDrafts))
}

const ofKind = (drafts: KeptDraft[], kind?: ProjectKind | null) =>
  drafts.find(({draft}) => !kind || draft.kind === kind) ?? null

/** The account's unfinished business of that kind, or the one that was worked on last. */
export function keptDraft(kind?: ProjectKind | null): KeptDraft | null {
  const did = ownerNow()
  return did ? ofKind(draftsOf(did), kind) : null
}

/** With `at`, only the entry of exactly that moment goes: it may have been worked on since. */
export function forgetDraft(kind?: ProjectKind | null, at?: number) {
  const did = ownerNow()
  if (!did) return
  const drafts = draftsOf(did)
  const gone = ofKind(drafts, kind)
  if (!gone || (at !== undefined && gone.at !== at)) return
  const others = drafts.filter(entry => entry !== gone)
  const left = Object.fromEntries(others.map(entry => [entry.draft.kind, entry]))
  account.set(own(did), others.length ? left : undefined)
}

/** Keeps the answers so far for `did`, or for whoever signs in next. */
export function keepDraft(did: string | undefined, step: number, draft: ProjectDraft) {
  const {kind} = draft
  if (!kind) return
  const at = Date.now()
  if (!did) return device.set(UNOWNED, {at, step, draft: JSON.stringify(draft)})
  account.set(own(did), {...account.get(own(did), readDrafts), [kind]: {at, step, draft}})
}

/** All of the account's unfinished businesses, followed by a view. */
export function useKeptDrafts(): KeptDraft[] {
  const did = useSession().currentAccount?.did
  useEffect(() => {
    if (did) takeUnowned(did)
  }, [did])
  const [drafts] = useStorage(account, own(did ?? ''), readDrafts)
  return did ? readable(drafts) : []
}
