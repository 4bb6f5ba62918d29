import {getCurrentState, onAppStateChange} from '@/platform/app-state'

/** Answers whether to go on. `isCurrent` tells whether its answer is still wanted by the time it comes. */
export type Pass = (isCurrent: () => boolean) => Promise<boolean>

const MOST_FAILURES = 2

/** One loop at a time, which rests while the app is not in front. `pauseMs` is asked after each pass. */
export function createPolling(pauseMs: () => number, onTrouble: (isTrouble: boolean) => void) {
  let generation = 0
  let isEnded = false
  let timer: ReturnType<typeof setTimeout> | undefined
  let rest: (() => void) | undefined
  const appState = onAppStateChange(() => {
    if (getCurrentState() === 'active') rest?.()
  })

  const stop = () => {
    generation++
    clearTimeout(timer)
    rest = undefined
  }

  /** Settles once the first pass is over. */
  function start(pass: Pass): Promise<void> {
    if (isEnded) return Promise.resolve()
    stop()
    const mine = generation
    const isCurrent = () => mine === generation
    let failures = 0
    const run = async () => {
      clearTimeout(timer)
      rest = undefined
      const goesOn = await pass(isCurrent).then(
        answer => {
          failures = 0
          return answer
        },
        () => {
          failures++
          return true
        },
      )
      if (!isCurrent()) return
      onTrouble(failures > MOST_FAILURES)
      if (!goesOn) return
      rest = () => void run()
      timer = setTimeout(() => getCurrentState() === 'active' && rest?.(), pauseMs())
    }
    return run()
  }

  const end = () => {
    isEnded = true
    stop()
    appState.remove()
  }
  return {start, stop, end}
}
