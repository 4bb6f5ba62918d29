import {text} from '@/atproto/lexicon/read'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {BLANK_DRAFT, draftForKind, type ProjectDraft} from '@/lib/business/draft/draft'
import {type BusinessQuestion, nextQuestion} from '@/lib/business/draft/questions'
import {PROJECT_KINDS} from '@/lib/business/kind'
import {currentAccount} from '@/state/session/current-account'
import {account} from '@/storage'
import {getExploreTab, leaveBusinessTab} from '../home/explore/tab'
import {BUSINESS} from '../home/explore/tabs'
import {keptDraft} from './drafts/kept'

type BusinessMode = 'create' | 'status' | 'switch' | 'work'

/** What the business tab shows. */
export interface BusinessState {
  mode: BusinessMode
  /** Nothing until somebody has chosen. */
  projectId: string | null
  /** The store that one works in. */
  workplace: string | null
  /** Which of the two stands behind the list of businesses. */
  behind: 'status' | 'work'
  /** The part of the project; the first one while there is none, or none of that name. */
  section: string | null
  /** The business that is being set up here. */
  draft: ProjectDraft
  /** The question that is open. */
  editing: BusinessQuestion
  /** Its playbook is on its way. */
  loading: boolean
  /** So many rooms were asked for before there were any. */
  pendingRooms: number | null
}

const START: BusinessState = {
  mode: 'status',
  projectId: null,
  workplace: null,
  behind: 'status',
  section: null,
  draft: BLANK_DRAFT,
  editing: 'what',
  loading: false,
  pendingRooms: null,
}

const business = createStore(START)
const change = (fields: Partial<BusinessState>) => business.set(now => ({...now, ...fields}))
registerAccountReset('business tab', () => business.set(START))

export const useBusiness = () => business.useValue()
export const getBusiness = business.get

/** Where the account's last project in the tab is remembered. */
const kept = () => {
  const did = currentAccount.get()?.did
  return did ? [did, 'businessProject'] : undefined
}

/** The project that the tab showed last, also before the app was started. */
export function keptBusinessProject(): string | null {
  const path = kept()
  return (path && account.get(path, text)) ?? null
}

/** The tab itself comes with `openExplore(BUSINESS)`, here and below. */
export function openBusinessStatus(projectId: string) {
  const isOther = business.get().projectId !== projectId
  change({mode: 'status', projectId, ...(isOther && {section: null})})
  const path = kept()
  if (path) account.set(path, projectId)
}

export const openBusinessWork = (storeDid: string) => change({mode: 'work', workplace: storeDid})

/** Lists the businesses; the one that was shown stays the current one. */
export function openBusinessSwitch() {
  const {mode, behind} = business.get()
  change({mode: 'switch', behind: mode === 'switch' ? behind : mode === 'work' ? 'work' : 'status'})
}

/** A new business, or the unfinished one that lies here, unless `goesOn` is false. */
export function openBusinessCreate(wanted?: string | null, goesOn = true) {
  const kind = PROJECT_KINDS.find(known => known === wanted)
  const {draft: open} = business.get()
  const isBegun = open.kind !== null || open.name !== ''
  const before = goesOn ? (isBegun ? open : keptDraft(kind)?.draft) : undefined
  const draft = before ?? BLANK_DRAFT
  const next = kind ? draftForKind(draft, kind) : draft
  change({
    mode: 'create',
    draft: next,
    ...(next !== open && {editing: nextQuestion(next), loading: false, pendingRooms: null}),
  })
}

/** Back to the project that was shown before, or out of the tab. What was answered stays. */
export function leaveBusinessCreate() {
  // The tab goes first: what is shown next time is chosen then.
  if (!business.get().projectId) leaveBusinessTab()
  change({mode: 'status'})
}

/** The business was made, here or elsewhere: nobody goes on with its answers. */
export function dropBusinessDraft({requestKey}: ProjectDraft) {
  if (business.get().draft.requestKey !== requestKey) return
  change({draft: BLANK_DRAFT, editing: 'what', loading: false, pendingRooms: null})
}

export const setBusinessSection = (section: string) => change({section})

/** With a question, that one opens. */
export const setBusinessDraft = (
  next: (draft: ProjectDraft) => ProjectDraft,
  editing: BusinessQuestion = business.get().editing,
) => change({draft: next(business.get().draft), editing})

export const setBusinessLoading = (loading: boolean) => change({loading})
export const setBusinessPendingRooms = (pendingRooms: number | null) => change({pendingRooms})

/** One does not work there any more. */
export const forgetBusinessWork = () => change({mode: 'status', workplace: null})

/** For a business that is no more. */
export function forgetBusinessProject(projectId: string) {
  const path = kept()
  if (path && account.get(path) === projectId) account.remove(path)
  if (business.get().projectId === projectId) change({projectId: null, section: null})
}

/** The same after its owner has deleted it: whoever looked at it is led back to where they came from. */
export function leaveBusinessProject(projectId: string) {
  const {mode, projectId: shown} = business.get()
  const isShown = shown === projectId && mode !== 'create' && mode !== 'work'
  forgetBusinessProject(projectId)
  if (isShown && getExploreTab() === BUSINESS) leaveBusinessTab()
}
