import {registerAccountReset} from '@/base/account-scope'
import {createSlot} from '@/base/slot'
import {createStore} from '@/base/store'
import {catchSecondTap} from '../layers'
import type {Alone, PageOf} from '../page-of'

/** The pages of the plus sheet, each with what it is opened with. A feature can add its own (`declare module`). */
export interface PlusPages {
  root: Alone
  /** With `file` it asks which one the assistant's open conversation is to be kept with. */
  projects: {file?: boolean}
  project: {id: string; title: string; local?: boolean}
  /** Without a `serviceId` it is a new room. */
  'project-room': {id: string; serviceId?: string}
  /** All kinds of room of a stay. */
  'project-rooms': {id: string}
  /** One of its pages on the web. */
  'project-page': {id: string; pageId: string}
  'project-page-settings': {id: string; pageId: string}
  /** What buyers see of a project's store. */
  shop: {id: string}
  /** The conversations with the assistant. */
  history: Alone
  /** Something to begin with a name alone. */
  idea: Alone
  /** What the assistant does, for all projects or for one. */
  vorn: {projectId?: string}
  /** One thing that it changed. */
  'vorn-change': {ledgerId: string; projectId?: string}
  /** One fact that it knows. */
  'vorn-memory': {mkey: string}
  'vorn-remember': Alone
  /** The ways to earn something. */
  earn: Alone
  guide: Alone
}
export type PlusRoute = PageOf<PlusPages>

export interface PlusEntry {
  id: string
  route: PlusRoute
}

/** A row that another part of the app adds to the sheet. */
export interface PlusRow {
  key: string
  label: string
  note?: string
  onPress?: () => void
}

interface Plus {
  open: boolean
  entries: readonly PlusEntry[]
  rows: readonly PlusRow[]
}

/** So many pages lie over the first one at most. */
export const PLUS_MAX_DEPTH = 5

const ROOT: PlusEntry = {id: 'root', route: {name: 'root'}}
const START: Plus = {open: false, entries: [ROOT], rows: []}

const store = createStore(START, 'always')
const merge = (change: Partial<Plus>) => store.set(now => ({...now, ...change}))

let made = 0
const entry = (route: PlusRoute): PlusEntry => ({id: `p${++made}`, route})

export const plusEntries = () => store.get().entries
export const usePlusEntries = () => store.useValue(({entries}) => entries)

export function pushPlusPage(route: PlusRoute) {
  catchSecondTap()
  const entries = plusEntries()
  if (entries.length <= PLUS_MAX_DEPTH) merge({entries: [...entries, entry(route)]})
}

export function dropPlusPage() {
  const entries = plusEntries()
  if (entries.length > 1) merge({entries: entries.slice(0, -1)})
}

export function replacePlusPage(route: PlusRoute) {
  const entries = plusEntries()
  if (entries.length < 2) return pushPlusPage(route)
  catchSecondTap()
  merge({entries: [...entries.slice(0, -1), entry(route)]})
}

/** For what leads the open sheet back to its first page; the app's own road is `openPlusSheet`. */
export function resetPlusStack() {
  if (plusEntries().length !== 1) merge({entries: [ROOT]})
}

const backGuard = createStore<(() => boolean) | null>(null)

/** The drawn stack slides back before it drops the page. */
const slideBack = createSlot<[], void>('slidePlusPageBack', undefined, 'the plus sheet')
export const bindPlusStackBack = slideBack.fill

/** A page that takes back itself answers true. */
export function setPlusBackGuard(guard: (() => boolean) | null) {
  backGuard.set(() => guard)
}

export function plusBack() {
  // The page below has its way back in the same place.
  catchSecondTap()
  if (backGuard.get()?.()) return
  if (slideBack.isFilled()) slideBack()
  else dropPlusPage()
}

/** Whether back leads to something else in the sheet, rather than out of it. */
export function usePlusGoesBack() {
  const isGuarded = backGuard.useValue() !== null
  return usePlusEntries().length > 1 || isGuarded
}

export const isPlusSheetOpen = () => store.get().open
export const usePlusSheetOpen = () => store.useValue(({open}) => open)

const openOn = (...entries: PlusEntry[]) => merge({open: true, entries})
const entriesOf = (route?: PlusRoute) => (route ? [entry(route)] : [])

export const openPlusSheet = (route?: PlusRoute) => openOn(ROOT, ...entriesOf(route))
/** The page alone: back from it closes the sheet. */
export const openSheetPage = (route: PlusRoute) => openOn(entry(route))
export const openProjectSheet = (id: string, title: string, route?: PlusRoute) =>
  openOn(ROOT, entry({name: 'projects'}), entry({name: 'project', id, title}), ...entriesOf(route))

export function closePlusSheet() {
  if (isPlusSheetOpen()) merge({open: false})
}

export const usePlusRows = () => store.useValue(({rows}) => rows)

/**
 * One row a key, the newest last. The answer removes whatever row has the key by then. For features that
 * add a line of their own; none does by now.
 */
export function addPlusRow(row: PlusRow) {
  const others = () => store.get().rows.filter(({key}) => key !== row.key)
  merge({rows: [...others(), row]})
  return () => {
    const rows = others()
    if (rows.length < store.get().rows.length) merge({rows})
  }
}

// The rows belong to parts of the app that stay, not to an account.
registerAccountReset('plus sheet', () => merge({open: false, entries: [ROOT]}))
