import {useEffect, useState} from 'react'
import {
  Easing,
  makeMutable,
  type SharedValue,
  useAnimatedReaction,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {isReducedMotion} from '@/platform/accessibility'
import {clearLandingLive, measureLandingNow} from '@/state/shell/islands/landing'
import {type IslandExit, registerIslandHost} from '@/state/shell/islands/open-from-island'
import type {LeaveReason} from '@/state/shell/layers'

const CLOSE_MS = 280
const GROW_MS = 320
export const COVER_MS = 220
const CROSSFADE_MS = 160

/** The screen opens under the island when it has grown so far. */
const GO_AT = 0.3
/** No island waits longer for a screen that does not report itself, or for an animation of its own. */
const SHOWN_WAIT = 1500
const MOTION_WAIT = 900

/** An island comes with the weight of a thing: slowly at first, and a hair too far. */
const OPENING = {stiffness: 300, damping: 29, mass: 1}
const eased = (duration: number) => ({duration, easing: Easing.out(Easing.cubic)})
const linear = (duration: number) => {
  'worklet'
  return {duration, easing: Easing.linear}
}

/** What a motion leads to happens once: at the motion's own end, or when the time for it is over. */
export function endsWithin(wait: number, end: () => void) {
  const once = () => {
    if (timer === undefined) return
    once.stop()
    end()
  }
  let timer: ReturnType<typeof setTimeout> | undefined = setTimeout(() => once(), wait)
  once.stop = () => {
    clearTimeout(timer)
    timer = undefined
  }
  return once
}

interface Owner {
  /** Closes the island in its store. */
  onClose: () => void
  /** It has left the screen. */
  onGone: () => void
  /** It leaves for a screen, with this flight. */
  onExit: (landing?: string) => void
  /** It comes into view over something that waits to leave beneath it. */
  onCovered?: () => void
}

export type IslandHost = ReturnType<typeof createIslandHost>

/**
 * What brings an island, and takes it away: back into what it grew from, or over to a screen that it
 * opens. Each way ends for certain, also when an animation is cut short or a screen never shows up.
 */
function createIslandHost(progress: SharedValue<number> = makeMutable(0)) {
  /** How present the island is: its opacity. */
  const presence = makeMutable(1)
  /** It stands open before it can be seen, and then fades in over what lies beneath. */
  const covering = makeMutable(false)
  const exitGrow = makeMutable(0)
  const armed = makeMutable(false)
  const shown = makeMutable(false)
  const handing = makeMutable(false)

  let owner: Owner | undefined
  let exit: IslandExit | undefined
  let guard: ReturnType<typeof endsWithin> | undefined
  /** What is to happen once it is closed. */
  let waiting: (() => void)[] = []

  function guarded(wait: number, end: () => void) {
    guard?.stop()
    guard = endsWithin(wait, end)
    return guard
  }

  const runWaiting = () => {
    const due = waiting
    waiting = []
    for (const act of due) act()
  }
  const gone = () => {
    guard?.stop()
    progress.set(0)
    owner?.onGone()
    runWaiting()
  }

  function fold(end: () => void) {
    const once = guarded(MOTION_WAIT, end)
    if (isReducedMotion()) {
      presence.set(
        withTiming(0, linear(CROSSFADE_MS), finished => {
          if (finished) scheduleOnRN(once)
        }),
      )
      return
    }
    progress.set(
      withTiming(0, eased(CLOSE_MS), finished => {
        if (finished) scheduleOnRN(once)
      }),
    )
  }

  /** Comes up, or back when it was on its way out. */
  function enter() {
    guard?.stop()
    runWaiting()
    exit = undefined
    for (const value of [armed, shown, handing]) value.set(false)
    exitGrow.set(0)
    if (owner?.onCovered || isReducedMotion()) {
      presence.set(0)
      covering.set(true)
      progress.set(1)
      return
    }
    presence.set(presence.get() < 1 ? withTiming(1, linear(CROSSFADE_MS)) : 1)
    progress.set(withSpring(1, OPENING))
  }

  /** The store has closed it. */
  function leave() {
    if (exit) return
    handing.set(true)
    if (progress.get() === 0 || presence.get() === 0) gone()
    else fold(gone)
  }

  /** The user sends it away. It can still be caught on its way, unless something waits for its end. */
  function close(after?: () => void) {
    if (exit) return
    if (after) {
      waiting.push(after)
      handing.set(true)
    }
    fold(() => {
      owner?.onClose()
      runWaiting()
    })
  }

  /** What opens in its place does not wait for it. */
  function dismiss(why: LeaveReason) {
    if (why === 'back') return close()
    // It grows into the page that comes, and goes by itself.
    if (why === 'step' && exit) return false
    owner?.onClose()
  }

  /** A finger has caught it while it was closing. */
  const caught = () => guard?.stop()
  const reopen = () => progress.set(withSpring(1, OPENING))

  /** Grows into the screen that it opens, and leaves once that is there. */
  function goTo(next: IslandExit) {
    if (exit) return
    exit = next
    handing.set(true)
    owner?.onExit(next.landing)
    const grow = () => {
      if (exit !== next) return
      guarded(MOTION_WAIT, runGo)
      armed.set(true)
      exitGrow.set(withTiming(1, eased(isReducedMotion() ? 1 : GROW_MS)))
    }
    if (next.landing) measureLandingNow(next.landing, grow)
    else grow()
  }

  function runGo() {
    const going = exit
    if (!going || !armed.get()) return
    armed.set(false)
    guarded(SHOWN_WAIT + MOTION_WAIT, finish)
    going.open(SHOWN_WAIT, () => {
      if (exit === going) shown.set(true)
    })
  }

  function finish() {
    const over = exit
    if (!over) return
    exit = undefined
    if (over.landing) clearLandingLive(over.landing)
    presence.set(0)
    owner?.onClose()
    gone()
  }

  return {
    progress,
    presence,
    covering,
    exitGrow,
    armed,
    shown,
    handing,
    enter,
    leave,
    close,
    dismiss,
    caught,
    reopen,
    goTo,
    runGo,
    finish,
    covered: () => owner?.onCovered?.(),
    setOwner(next: Owner | undefined) {
      owner = next
      if (next) return
      guard?.stop()
      waiting = []
    },
  }
}

interface Options extends Owner {
  /** What `openFromIsland` knows the island by. */
  name?: string
  isOpen: boolean
  /** For whoever moves with the island: its progress, kept outside. */
  progress?: SharedValue<number>
}

export function useIslandHost({
  name,
  isOpen,
  progress,
  onClose,
  onGone,
  onExit,
  onCovered,
}: Options) {
  const [host] = useState(() => createIslandHost(progress))
  const {presence, covering, exitGrow, armed, shown, runGo, finish, covered} = host
  const at = host.progress

  useEffect(() => {
    host.setOwner({onClose, onGone, onExit, onCovered})
  }, [host, onClose, onGone, onExit, onCovered])
  useEffect(() => () => host.setOwner(undefined), [host])
  useEffect(() => {
    if (name) return registerIslandHost(name, host.goTo)
  }, [host, name])
  useEffect(() => {
    if (isOpen) host.enter()
    else host.leave()
  }, [host, isOpen])

  useAnimatedReaction(
    () => covering.get() && at.get() >= 0.999,
    (now, before) => {
      if (!now || before) return
      covering.set(false)
      presence.set(
        withTiming(1, linear(COVER_MS), finished => {
          if (finished) scheduleOnRN(covered)
        }),
      )
    },
  )
  useAnimatedReaction(
    () => armed.get() && exitGrow.get() >= GO_AT,
    (now, before) => {
      if (now && !before) scheduleOnRN(runGo)
    },
  )
  useAnimatedReaction(
    () => shown.get() && exitGrow.get() >= 0.999,
    (now, before) => {
      if (!now || before) return
      presence.set(
        withTiming(0, linear(CROSSFADE_MS), finished => {
          if (finished) scheduleOnRN(finish)
        }),
      )
    },
  )
  return host
}
