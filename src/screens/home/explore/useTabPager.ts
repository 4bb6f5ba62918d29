import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {usePanGesture} from 'react-native-gesture-handler'
import {
  cancelAnimation,
  Easing,
  useAnimatedReaction,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {afterFrame} from '@/base/after-frame'
import {useReading} from '@/components/kit/reading'
import {letGoOfPresses} from '@/platform/finger-scroll'
import {closeHomeCamera, homeCameraAt, openHomeCamera} from '@/state/home/camera'
import {exploreTabAt, exploreTabDir, tabAim} from '@/state/home/explore/scroll'
import {
  aimedTab,
  getExploreTab,
  goToTab,
  onExploreTab,
  setExploreTab,
} from '@/state/home/explore/tab'
import type {ExploreTab} from '@/state/home/explore/tabs'
import {pulled, restingPage} from './opening'

const TURN = {duration: 280, easing: Easing.out(Easing.cubic)}
const SLOP = 10
/** A pull past the last page by this much leads on to the next room, and brings the camera in. */
const FAR_ENOUGH = 0.3
/** A part of the last page follows the finger by so much: the next one takes its place, not its side. */
const PART_FOLLOWS = 0.25

/** Parts of the last page, which a swipe there goes through. */
export interface Steps {
  at: number
  count: number
  /** So many parts on; before the first and beyond the last there are none. */
  onStep: (by: number) => void
}

interface Options {
  tabs: readonly ExploreTab[]
  width: number
  /** A pull beyond the last tab. */
  onBeyond?: () => void
  steps: Steps | null
}

function alongParts(parts: {at: number; last: number} | null, moved: number): number {
  'worklet'
  return parts ? Math.min(parts.last, Math.max(0, parts.at + moved)) : 0
}

/** The explore page's tabs side by side. A finger moves them on the UI thread alone. */
export function useTabPager({tabs, width, onBeyond, steps}: Options) {
  const reading = useReading()
  const {rtl} = reading
  const last = tabs.length - 1
  const [settled, setSettled] = useState(() => Math.max(0, tabs.indexOf(getExploreTab())))
  const [wanted, setWanted] = useState(settled)
  /** The tab that one goes to: what stands above the pages changes as soon as that is known. */
  const [aimed, setAimed] = useState(settled)
  const pos = useSharedValue(settled)
  const from = useSharedValue(settled)
  const pulls = useSharedValue<'?' | 'pages' | 'camera' | 'steps'>('?')
  /** The page that is about to be seen. */
  const coming = useSharedValue({page: -1})
  /** How far a finger has pulled a part of the last page, in pages. */
  const part = useSharedValue(0)
  /** A page far away comes in beside the one in front. */
  const jump = useSharedValue({page: -1, slot: -1})

  /** The tabs as they stand now: whoever lands may have set out before they changed. */
  const known = useRef(tabs)
  const aimAt = (page: number) => {
    tabAim.to = page
    setWanted(page)
    setAimed(page)
  }
  const land = (page: number) => {
    const tab = known.current[page]!
    // A page that is passed on the way is no landing.
    if ((aimedTab.get() ?? tab) !== tab) return
    aimedTab.set(null)
    setSettled(page)
    aimAt(page)
    setExploreTab(tab)
  }
  /** Whoever goes on during a jump finds it done. */
  const endJump = () => {
    const {page} = jump.get()
    if (page < 0) return
    cancelAnimation(pos)
    jump.set({page: -1, slot: -1})
    pos.set(page)
    return page
  }
  const setOut = (page: number) => {
    if (jump.get().page === page) return
    const at = endJump() ?? pos.get()
    if (at === page) return land(page)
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
        jump.set({page: -1, slot: -1})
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

  // The last page's parts, if it has some: the row of tabs makes place for them.
  const hasSteps = steps !== null
  const stepAt = steps?.at ?? 0
  const lastStep = (steps?.count ?? 0) - 1
  const parts = useSharedValue<{at: number; last: number} | null>(null)
  const followSteps = useEffectEvent((hadSteps: boolean) => {
    parts.set(hasSteps ? {at: stepAt, last: lastStep} : null)
    // The line sets out from where it belongs in the row that shows.
    if (hasSteps !== hadSteps) exploreTabAt.set(hasSteps ? stepAt : pos.get())
    else if (hasSteps) exploreTabAt.set(withTiming(stepAt, TURN))
    if (!hasSteps) exploreTabAt.set(withTiming(tabAim.to, TURN))
  })
  const had = useRef(false)
  useEffect(() => {
    followSteps(had.current)
    had.current = hasSteps
  }, [hasSteps, stepAt, lastStep])

  useAnimatedReaction(
    () => pos.get(),
    (now, before) => {
      if (jump.get().page >= 0) return
      if (!parts.get()) exploreTabAt.set(Math.min(last, Math.max(0, now)))
      const page = Math.round(now)
      if (before !== null && now !== before && Math.abs(now - page) < 0.002) {
        if (page >= 0 && page <= last) scheduleOnRN(land, page)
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
    jump.set({page: -1, slot: -1})
    pos.set(page)
    land(page)
  })
  const order = tabs.join()
  useEffect(() => placeAnew(), [order])

  const toNextRoom = () => onBeyond?.()
  const step = (by: number) => steps?.onStep(by)
  const way = -reading.sign / width
  const take = (page: number) => {
    letGoOfPresses()
    aimedTab.set(null)
    aimAt(page)
  }
  const pan = usePanGesture({
    activeOffsetX: [-SLOP, SLOP],
    failOffsetY: [-SLOP, SLOP],
    onActivate: () => {
      'worklet'
      cancelAnimation(pos)
      const {page} = jump.get()
      if (page >= 0) {
        jump.set({page: -1, slot: -1})
        pos.set(page)
      }
      from.set(pos.get())
      scheduleOnRN(take, Math.round(from.get()))
      pulls.set('?')
    },
    onUpdate: ({translationX}) => {
      'worklet'
      const moved = way * translationX
      const start = Math.round(from.get())
      if (pulls.get() === '?' && moved !== 0) {
        const isCamera = start === 0 && moved < 0
        pulls.set(isCamera ? 'camera' : parts.get() && start === last ? 'steps' : 'pages')
        // A page that was still on its way comes to rest by itself when something else is pulled.
        if (pulls.get() !== 'pages') pos.set(withTiming(start, TURN))
      }
      if (pulls.get() === 'camera') {
        homeCameraAt.set(Math.min(1, Math.max(0, -moved)))
        return
      }
      if (pulls.get() === 'steps') {
        part.set(moved * PART_FOLLOWS)
        exploreTabAt.set(alongParts(parts.get(), moved))
        return
      }
      // The page that the finger pulls in is there before it can be seen whole.
      const next = start + Math.sign(moved)
      if (next !== start && next >= 0 && next <= last && next !== coming.get().page) {
        coming.set({page: next})
        scheduleOnRN(setWanted, next)
      }
      pos.set(pulled(from.get() + moved, last))
      exploreTabDir.set(Math.sign(pos.get() - from.get()))
    },
    onDeactivate: ({translationX, velocityX, canceled}) => {
      'worklet'
      // A drag that the phone took over has decided nothing.
      const moved = canceled ? 0 : way * translationX
      const speed = canceled ? 0 : way * velocityX
      if (pulls.get() === 'camera') {
        scheduleOnRN(-moved - 0.2 * speed > FAR_ENOUGH ? openHomeCamera : closeHomeCamera)
        return
      }
      if (pulls.get() === 'steps') {
        const by = Math.min(1, Math.max(-1, Math.round(moved + 0.2 * speed)))
        part.set(withTiming(0, TURN))
        exploreTabAt.set(withTiming(alongParts(parts.get(), by), TURN))
        if (by !== 0) scheduleOnRN(step, by)
        return
      }
      const start = Math.round(from.get())
      if (start === last && moved + 0.2 * speed > FAR_ENOUGH) scheduleOnRN(toNextRoom)
      const at = canceled ? start : pos.get()
      pos.set(withTiming(restingPage(start, at, speed, last), TURN))
    },
  })
  return {pos, jump, part, coming, pan, settled, wanted, aimed, rtl}
}
