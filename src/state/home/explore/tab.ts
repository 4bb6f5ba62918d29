import {registerAccountReset, registerTyped} from '@/base/account-scope'
import {createSlot} from '@/base/slot'
import {createStore} from '@/base/store'
import {driveStoriesGone, driveTabAway} from '@/state/stories/stories-flight/flight'
import {getAction, keepTabAction, replaceAction, setActionsAside, takeTabAction} from './action'
import {BUSINESS, type ExploreTab, ownsTab, STORY_TABS, SUGGESTED} from './tabs'

const current = createStore<ExploreTab>(SUGGESTED)
let beforeBusiness: ExploreTab = SUGGESTED

export const getExploreTab = current.get
export const useExploreTab = () => current.useValue()
export const onExploreTab = current.subscribe

export function setExploreTab(tab: ExploreTab) {
  const left = current.get()
  if (tab === left) return
  if (tab === BUSINESS) beforeBusiness = left
  swapAction(left, tab)
  driveStoriesGone(tab === BUSINESS)
  if (tab !== BUSINESS) driveTabAway(!STORY_TABS.includes(tab))
  current.set(tab)
}

/** Each tab keeps its sentence. One that was begun outside the tabs goes along. */
function swapAction(left: ExploreTab, entered: ExploreTab) {
  const action = getAction()
  if (action && !action.inTab) return
  if (action && ownsTab(action, left)) keepTabAction(left, action)
  replaceAction(takeTabAction(entered))
}

/** Where the way out of the business tab leads. */
export const tabBeforeBusiness = () => beforeBusiness
export const leaveBusinessTab = () => setExploreTab(beforeBusiness)

function startAnew() {
  setExploreTab(SUGGESTED)
  beforeBusiness = SUGGESTED
}
registerAccountReset('explore tab', startAnew)
registerTyped(() => {
  // The sentence of the tab in front waits there, like the others.
  startAnew()
  return setActionsAside()
})

/** While the explore pager is there, it moves between the tabs and makes the one it lands on current. */
export const goToTab = createSlot<[ExploreTab], void>('goToTab', undefined, 'the explore page')
export const isPagerDriven = goToTab.isFilled

/** The tab to which a press has sent the pager, until it is there. */
export const aimedTab = createStore<ExploreTab | null>(null)

/** The tab that its row shows as chosen: a pressed one at once, and not when its page has come in. */
export function useChosenTab(): ExploreTab {
  const current = useExploreTab()
  return aimedTab.useValue() ?? current
}

const tabsPassed = createStore(false)

/** Whether the row of tabs has left the window at its top. */
export const useTabsPassed = () => tabsPassed.useValue()
export const setTabsPassed = (passed: boolean) => tabsPassed.set(passed)
