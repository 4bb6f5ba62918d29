import type {SentenceAction} from '@/lib/actions/action'
import {carrySlots, isCurrentWant, type Want} from '@/lib/actions/wants'
import {editSlot, getAction, keepTabAction, replaceAction} from '@/state/home/explore/action'
import {getExploreTab, setExploreTab} from '@/state/home/explore/tab'
import {CATEGORY_TABS, ownsTab, tabActionKey} from '@/state/home/explore/tabs'

/**
 * Makes the current sentence say that something else is wanted, with all of it that still fits. On the
 * explore page it moves to the tab of what is wanted; a ride has none, and leaves the tab's own there.
 */
export function switchWant(want: Want) {
  const old = getAction()
  if (!old) return
  if (isCurrentWant(old, want)) return editSlot(null)
  const {inTab, session} = old
  const slots = carrySlots(old.slots, want.verb, want.what)
  const next: SentenceAction = {key: want.verb, slots, editing: null, inTab, session}
  const tab = CATEGORY_TABS.find(one => tabActionKey(one) === want.verb)
  if (!inTab) replaceAction(next)
  else if (!tab) beginOutside({...next, inTab: false})
  else if (ownsTab(old, tab)) replaceAction(next)
  else {
    editSlot(null)
    keepTabAction(tab, next)
    setExploreTab(tab)
  }
}

/** Puts a sentence in front that belongs to no tab. The tab's own waits there for it to end. */
export function beginOutside(action: SentenceAction) {
  const now = getAction()
  const tab = getExploreTab()
  if (now && ownsTab(now, tab)) keepTabAction(tab, now)
  replaceAction(action)
}
