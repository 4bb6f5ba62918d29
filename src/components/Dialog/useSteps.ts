import {useEffect, useEffectEvent, useState} from 'react'

type Phase = 'closed' | 'open' | 'leaving'

/**
 * The life of a dialog. Close first, then act: what is handed to `close` waits until the sheet is gone,
 * then `onClose` follows. Both also run when the screen goes away while its dialog leaves, so that no
 * action is lost half way.
 */
function createSteps(show: (phase: Phase) => void, onClose: () => void) {
  let phase: Phase = 'closed'
  let waiting: (() => void)[] = []
  let owesOnClose = false

  const go = (to: Phase) => {
    phase = to
    show(to)
  }
  const settle = () => {
    if (!owesOnClose) return
    owesOnClose = false
    onClose()
  }
  const finish = () => {
    if (phase !== 'leaving') return
    phase = 'closed'
    owesOnClose = true
    const due = waiting
    waiting = []
    for (const callback of due) callback()
    settle()
  }
  return {
    open() {
      // Opened anew before it was gone, or by what waited for its end: the old one ends here.
      finish()
      settle()
      if (phase === 'closed') go('open')
    },
    close(callback?: () => void) {
      // As a press handler it is given the event.
      const then = typeof callback === 'function' ? callback : undefined
      if (phase === 'closed') return then?.()
      if (then) waiting.push(then)
      if (phase === 'open') go('leaving')
    },
    isOpen: () => phase === 'open',
    /** The sheet has left the screen. */
    gone() {
      if (phase === 'leaving') show('closed')
    },
    finish,
  }
}

export function useSteps(onClose?: () => void) {
  const [phase, setPhase] = useState<Phase>('closed')
  const closed = useEffectEvent(() => onClose?.())
  const [steps] = useState(() => createSteps(setPhase, () => closed()))
  useEffect(() => {
    if (phase !== 'leaving') return
    // The layer that draws the sheet takes it away within the same commit, after this view's effects.
    return () => queueMicrotask(steps.finish)
  }, [phase, steps])
  return {phase, steps}
}
