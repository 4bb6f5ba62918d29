import type {PostView} from '@/atproto/lexicon/feed'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {returnToSearch} from '@/state/shell/spine/stage'

export type StripSearchMode = 'ask' | 'search'

/** The search page that opens over what the user was looking at. */
export interface StripSearch {
  mode: StripSearchMode
  query: string
  /** What the page is drawn over. */
  over: string
  /** Called by the page when it leaves what lies under it. */
  leave: () => void
  /** The clip that was watched. */
  clip?: PostView
}

const page = createStore<StripSearch | null>(null, 'always')
/** A search that went on to the assistant, to come back to from there. */
let handedOn: Pick<StripSearch, 'mode' | 'query'> | undefined

export const useStripSearch = () => page.useValue()

export function openStripSearch(request: Pick<StripSearch, 'mode'> & Partial<StripSearch>) {
  handedOn = undefined
  const {mode, query = '', over = 'home', leave = () => {}, clip} = request
  page.set({mode, query, over, leave, clip})
}

export function closeStripSearch() {
  if (page.get()) page.set(null)
}

export function rememberHandedOn(mode: StripSearchMode, query: string) {
  handedOn = {mode, query}
}

export function forgetHandedOn() {
  handedOn = undefined
}

/** Opens the page again as it was when its search went to the assistant. */
export function returnToSearchPage(): boolean {
  if (!handedOn) return false
  openStripSearch(handedOn)
  return true
}

returnToSearch.fill(returnToSearchPage)

registerAccountReset('strip search', () => {
  forgetHandedOn()
  closeStripSearch()
})
