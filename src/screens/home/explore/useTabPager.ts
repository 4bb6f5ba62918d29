import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {
  cancelAnimation,
  useAnimatedReaction,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {afterFrame} from '@/base/after-frame'
import {useReading} from '@/components/kit/reading'
import {letGoOfPresses} from '@/platform/finger-scroll'
import {exploreTabAt, exploreTabDir, tabAim} from '@/state/home/explore/scroll'
import {
  aimedTab,
  getExploreTab,
  goToTab,
  onExploreTab,
  setExploreTab,
} from '@/state/home/explore/tab'
import type {ExploreTab} from '@/state/home/explore/tabs'
import {NO_JUMP, type PagerValues, TURN} from './pager/motion'
import {useDrag} from './pager/useDrag'
import {type Steps, useParts} from './pager/useParts'

interface Options {
  tabs: readonly ExploreTab[]
  width: number
  /** A pull beyond the last tab. */
  onBeyond?: () => void
  steps: Steps | null
}

/** The explore page's tabs side by side. A finger moves them on the UI thread alone. */
export function useTabPager({tabs, width, onBeyond, steps}: Options) {
  const {rtl} = useReading()
  const last = tabs.length - 1
  const [settled, setSettled] = useState(() => Math.max(0, tabs.indexOf(getExploreTab())))
  const [wanted, setWanted] = useState(settled)
  /** The tab that one goes to: what stands above the pages changes as soon as that is known. */
  const [aimed, setAimed] = useState(settled)
  const pos = useSharedValue(settled)
  const coming = useSharedValue({page: -1})
  const jump = useSharedValue(NO_JUMP)
  const values: PagerValues = {pos, coming, jump}

  /** The tabs as they stand now: whoever lands may have set out before they changed. */
  const known = useRef(tabs)
  const aimAt = (page: number) => {
    tabAim.to = page
    setWanted(page)
    setAimed(page)
  }
  const callCommit = (page: number) => setExploreTab(known.current[page]!)
  const callLand = (page: number) => {
    const tab = known.current[page]!
    // A page that is passed on the way is no landing.
    if ((aimedTab.get() ?? tab) !== tab) return
    aimedTab.set(null)
    setSettled(page)
    aimAt(page)
    callCommit(page)
  }
  /** Whoever goes on during a jump finds it done. */
  const endJump = () => {
    const {page} = jump.get()
    if (page < 0) return
    cancelAnimation(pos)
    jump.set(NO_JUMP)
    pos.set(page)
    return page
  }
  const setOut = (page: number) => {
    if (jump.get().page === page) return
    const at = endJump() ?? pos.get()
    if (at === page) return callLand(page)
    const now = Math.round(at)
    if (page !== now) coming.set({page})
    exploreTabDir.set(Math.sign(page - at))
    if (Math.abs(page - now) <= 1) {
      pos.set(withTiming(page, TURN))
      return
    }
    const slot = now + Math.sign(page - now)
    jump.set({page, slot})
    exploreTabAt.set(withTiming(page, TURN))
    pos.set(
      withTiming(slot, TURN, finished => {
        'worklet'
        if (!finished) return
        jump.set(NO_JUMP)
        pos.set(page)
      }),
    )
  }
  const go = useEffectEvent((tab: ExploreTab) => {
    const page = tabs.indexOf(tab)
    if (page < 0 || aimedTab.get() === tab) return
    tabAim.to = page
    aimedTab.set(tab)
    // The row answers in the next frame. Page and sentence come in after it.
    afterFrame(() => {
      if (aimedTab.get() !== tab) return
      setOut(page)
      aimAt(page)
    })
  })
  useEffect(() => {
    const unfill = goToTab.fill(tab => go(tab))
    return () => {
      unfill()
      aimedTab.set(null)
    }
  }, [])
  // Whoever makes a tab current from elsewhere finds its page in front.
  const follow = useEffectEvent((tab: ExploreTab) => {
    if (tabs[tabAim.to] !== tab) go(tab)
  })
  useEffect(() => {
    tabAim.to = Math.max(0, tabs.indexOf(getExploreTab()))
    return onExploreTab(tab => follow(tab))
  }, [])

  const parts = useParts(steps, values)
  useAnimatedReaction(
    () => pos.get(),
    (now, before) => {
      if (jump.get().page >= 0) return
      if (!parts.get()) exploreTabAt.set(Math.min(last, Math.max(0, now)))
      const page = Math.round(now)
      if (before !== null && now !== before && Math.abs(now - page) < 0.002) {
        if (page >= 0 && page <= last) scheduleOnRN(callLand, page)
      }
    },
  )

  // The reader's interests change while other screens lie over this page: the tab in front stays there.
  // What follows `pos` knows the new tabs by now.
  const placeAnew = useEffectEvent(() => {
    const page = Math.max(0, tabs.indexOf(known.current[tabAim.to]!))
    known.current = tabs
    if (page === tabAim.to && tabs.includes(getExploreTab())) return
    aimedTab.set(null)
    cancelAnimation(pos)
    jump.set(NO_JUMP)
    pos.set(page)
    callLand(page)
  })
  const order = tabs.join()
  useEffect(() => placeAnew(), [order])

  const {pan, part} = useDrag({
    values,
    parts,
    last,
    width,
    onTake: page => {
      letGoOfPresses()
      aimedTab.set(null)
      aimAt(page)
    },
    onComing: setWanted,
    onStep: by => steps?.onStep(by),
    onBeyond: () => onBeyond?.(),
  })
  return {pos, jump, part, coming, pan, settled, wanted, aimed, rtl}
}
