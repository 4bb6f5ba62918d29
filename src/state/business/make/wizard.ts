import {createLatest} from '@/base/latest'
import {createStore} from '@/base/store'
import {
  BLANK_DRAFT,
  draftForKind,
  KIND_PLAYBOOKS,
  type PlaceKind,
  type ProjectDraft,
  readyToLeave,
  stepsFor,
  type WizardStep,
} from '@/lib/business/draft/draft'
import {
  draftFromPlaybook,
  type RoomWords,
  withPlaceKind,
  withPlaybook,
} from '@/lib/business/draft/playbook'
import type {ProjectKind} from '@/lib/business/kind'
import {type KeptDraft, keepDraft, keptDraft} from '@/state/business/drafts/kept'
import {isMade} from '@/state/business/make/make'

interface WizardState {
  draft: ProjectDraft
  /** The place of the question among those of the draft's kind. */
  at: number
  /** The last step went back. */
  isBack: boolean
  /** An answer is changed from the last page, which comes next again. */
  fromReview: boolean
  /** A playbook is on its way into the draft. */
  loading: boolean
  /** The playbook that could not be loaded. */
  failed: string | null
}

export type Wizard = ReturnType<typeof createWizard>

/** Only for what was never filled: rooms that the owner has added stay. */
export const lacksPlaybook = ({kind, seedRooms, offers, ownOffers, roomsEdited}: ProjectDraft) =>
  !!kind &&
  KIND_PLAYBOOKS[kind].length > 0 &&
  !seedRooms.length &&
  !offers.length &&
  !ownOffers &&
  !roomsEdited

/** The questions to a new business, and what was answered so far. `did` is whose business it is. */
export function createWizard(did: string | undefined, words: RoomWords, seed?: ProjectDraft) {
  const now = createStore<WizardState>({
    draft: seed ?? BLANK_DRAFT,
    at: seed?.kind ? 1 : 0,
    isBack: false,
    fromReview: false,
    loading: false,
    failed: null,
  })
  const loads = createLatest()
  const merge = (changes: Partial<WizardState>) => now.set(state => ({...state, ...changes}))
  /** A kind alone is not worth keeping. */
  let isAnswered = false
  const keep = () => {
    const {at, draft} = now.get()
    if (isAnswered && !isMade(draft)) keepDraft(did, at, draft)
  }

  /** Changes the draft from its newest value: two reports of one field come in one go. */
  function set(change: (draft: ProjectDraft) => ProjectDraft) {
    const draft = change(now.get().draft)
    if (draft === now.get().draft) return
    merge({draft})
    keep()
  }
  function answer(change: (draft: ProjectDraft) => ProjectDraft) {
    isAnswered = true
    set(change)
  }

  async function load(playbook: string) {
    const {kind} = now.get().draft
    const isLatest = loads.start()
    merge({loading: true, failed: null})
    const fields = await draftFromPlaybook(playbook).catch(() => null)
    if (!isLatest()) return
    set(draft => {
      if (draft.kind !== kind) return draft
      return fields ? withPlaybook(draft, playbook, fields, words) : {...draft, playbook}
    })
    merge({loading: false, failed: fields ? null : playbook})
  }
  function loadMissing() {
    const {draft} = now.get()
    if (!lacksPlaybook(draft)) return
    const playbook = draft.playbook ?? KIND_PLAYBOOKS[draft.kind!][0]
    set(old => ({...old, playbook}))
    void load(playbook)
  }

  function resume({draft, step}: KeptDraft) {
    isAnswered = true
    loads.cancel()
    const at = Math.min(step, stepsFor(draft.kind).length - 1)
    merge({draft, at, isBack: false, fromReview: false, loading: false, failed: null})
    loadMissing()
  }

  function goTo(at: number, fromReview = false) {
    merge({at, isBack: at < now.get().at, fromReview})
    keep()
  }

  const kept = seed && keptDraft(seed.kind)
  if (kept) resume(kept)
  else loadMissing()

  return {
    now,
    answer,
    resume,
    /** For what follows from an answer, such as the currency of a town. */
    set,

    pickKind(kind: ProjectKind) {
      merge({at: 1, isBack: false, fromReview: false})
      if (now.get().draft.kind === kind) return
      const playbook = KIND_PLAYBOOKS[kind][0] ?? null
      isAnswered = false
      merge({draft: {...draftForKind(now.get().draft, kind), playbook}})
      if (playbook) return void load(playbook)
      loads.cancel()
      merge({loading: false, failed: null})
    },
    pickPlaceKind: (placeKind: PlaceKind) =>
      answer(draft => withPlaceKind(draft, placeKind, words)),
    pickPlaybook(playbook: string) {
      const {draft, failed} = now.get()
      const isSame = draft.playbook === playbook && !draft.ownOffers
      if (isSame && !failed) return answer(same => ({...same}))
      // What another playbook offers is not in this one.
      answer(old => ({...old, playbook, offers: [], ownOffers: false}))
      void load(playbook)
    },
    reload() {
      const {failed} = now.get()
      if (failed) void load(failed)
    },

    goTo,
    /** To the next question, or back to the last page as soon as nothing before it is open. */
    next() {
      const {draft, at, fromReview} = now.get()
      const steps = stepsFor(draft.kind)
      if (!readyToLeave(steps[at], draft)) return
      const open = steps.findIndex((step, index) => index > at && !readyToLeave(step, draft))
      const last = steps.length - 1
      goTo(Math.min(fromReview ? (open < 0 ? last : open) : at + 1, last), fromReview)
    },
    /** False on the first page, from which the sheet goes back itself. */
    back(): boolean {
      const {at} = now.get()
      if (at === 0) return false
      goTo(at - 1)
      return true
    },
    /** Nothing that comes from now on changes the draft. */
    leave: () => loads.cancel(),
  }
}

export const stepOf = ({draft, at}: Pick<WizardState, 'draft' | 'at'>): WizardStep =>
  stepsFor(draft.kind)[at] ?? 'kind'

/** The bar's three parts: what it is, what it offers, how it looks. */
const PARTS: readonly WizardStep[][] = [
  ['kind', 'type', 'name'],
  ['place', 'rooms', 'offer', 'rules', 'about', 'does'],
  ['photo', 'review'],
]

export function progressOf(state: Pick<WizardState, 'draft' | 'at'>) {
  const step = stepOf(state)
  const part = PARTS.findIndex(steps => steps.includes(step))
  const own = stepsFor(state.draft.kind).filter(one => PARTS[part].includes(one))
  return {part: part as 0 | 1 | 2, partDone: own.indexOf(step) / own.length}
}
