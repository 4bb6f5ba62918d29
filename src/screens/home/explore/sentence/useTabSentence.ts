import {useEffect, useEffectEvent} from 'react'
import type {ActionSlots, SentenceAction} from '@/lib/actions/action'
import {useAppState} from '@/platform/app-state'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useBeginAction} from '@/state/actions/sentence/begin'
import {useLastKnownPoint} from '@/state/actions/sentence/last-point'
import {setTabPick} from '@/state/actions/sentence/pick'
import {useStart} from '@/state/actions/sentence/start'
import {closeStayMap} from '@/state/actions/sentence/stay-map'
import {
  bringUpToDate,
  editSlot,
  endAction,
  getAction,
  keepTabAction,
  replaceAction,
  takeTabAction,
  useAction,
  useActionFor,
} from '@/state/home/explore/action'
import {useExploreHere} from '@/state/home/explore/ask'
import {useExploreTab} from '@/state/home/explore/tab'
import {type ExploreTab, ownsTab, tabActionKey} from '@/state/home/explore/tabs'
import {useHaptics} from '@/state/preferences/useHaptics'
import {closeField} from '@/state/search/search'
import {useBackButton} from '@/state/shell/layers'
import {bindTabTalk, getStage, setTabTalk, useStage} from '@/state/shell/spine/stage'
import {dismissFlight, restoreFlight} from '@/state/stories/stories-flight/flight'

/** The tab's own sentence, when it is the current one. */
const ownNow = (tab: ExploreTab) => {
  const action = getAction()
  return action && ownsTab(action, tab) ? action : undefined
}

/**
 * The sentence of a tab, for its head. It is the current one while the tab can be seen, and waits
 * otherwise: what is typed on another screen is none of its business.
 */
export function useTabSentence(tab: ExploreTab, seed?: ActionSlots): SentenceAction | undefined {
  const verb = tabActionKey(tab)
  const isOpen = useExploreTab() === tab
  const isInFront = useExploreHere() && isOpen
  const point = useLastKnownPoint()
  const begin = useBeginAction()
  const isFree = useAction() === undefined
  const action = useActionFor(tab, one => ownsTab(one, tab))
  useStart(isInFront ? action : undefined)

  // What has come true was seen, or told: whoever comes back wants something else.
  useEffect(() => {
    if (!isOpen) return
    if (ownNow(tab)?.done) endAction()
    const waiting = takeTabAction(tab)
    if (waiting && !waiting.done) keepTabAction(tab, waiting)
    return () => {
      if (verb) setTabPick(verb, null)
    }
  }, [isOpen, tab, verb])

  const start = useEffectEvent(() => {
    const waiting = takeTabAction(tab)
    if (waiting) replaceAction(waiting)
    else if (verb) begin(verb, seed, {inTab: true, point})
  })
  const canStart = isInFront && isFree && point !== undefined
  useEffect(() => {
    if (canStart) start()
  }, [canStart])
  useEffect(() => {
    if (!isInFront) return
    return () => {
      const left = ownNow(tab)
      if (!left) return
      keepTabAction(tab, left)
      endAction()
    }
  }, [isInFront, tab])

  // The phone may have been put away for a night.
  const isAwake = useAppState() === 'active'
  useEffect(() => {
    if (isAwake && ownNow(tab)) bringUpToDate()
  }, [isAwake, tab])

  useTabTalk(isInFront, isInFront && !!action?.editing)
  return action
}

function endTalk() {
  closeStayMap()
  if (getAction()?.editing) editSlot(null)
  closeField()
  dismissKeyboard()
  setTabTalk(false)
}

/** While somebody talks to the sentence, the bar has a cross that ends it. */
function useTabTalk(isInFront: boolean, isEditing: boolean) {
  const haptic = useHaptics()
  const isTalking = useStage(({tabTalk}) => tabTalk)
  const close = useEffectEvent(() => {
    haptic('Light')
    endTalk()
  })
  useEffect(() => {
    if (isEditing) setTabTalk(true)
  }, [isEditing])
  useEffect(() => {
    if (!isInFront) return
    if (isTalking) dismissFlight()
    else restoreFlight()
  }, [isInFront, isTalking])
  useEffect(() => {
    if (!isInFront) return
    const unbind = bindTabTalk(() => close())
    return () => {
      unbind()
      if (getStage().tabTalk) endTalk()
      else closeStayMap()
    }
  }, [isInFront])
  // From the map one comes back to the list.
  useBackButton(() => void (closeStayMap() || close()), isInFront && isTalking)
}
