import {useSyncExternalStore} from 'react'
import {localDateKey} from '@/lib/days'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'

const listeners = new Set<() => void>()
let now = Date.now()
let timer: ReturnType<typeof setInterval> | undefined

function tick() {
  // A talk keeps the clock going in a pocket, where nobody reads it: a new day would be asked for at midnight.
  if (getCurrentState() === 'background') return
  now = Date.now()
  for (const listener of [...listeners]) listener()
}

// Timers stand still while a phone sleeps: whoever comes back would read last night's times.
onAppStateChange(state => {
  if (state === 'active' && Date.now() - now >= 60_000) tick()
})

/** The clock runs while a view looks at it. */
function subscribe(listener: () => void) {
  listeners.add(listener)
  timer ??= setInterval(tick, 60_000)
  return () => {
    listeners.delete(listener)
    if (listeners.size) return
    clearInterval(timer)
    timer = undefined
  }
}

function current() {
  // Nobody moved the clock while it stood.
  if (!timer && Date.now() - now >= 60_000) now = Date.now()
  return now
}

/** The time, renewed once a minute, for every text that tells how long ago something was. */
export const useTickEveryMinute = () => useSyncExternalStore(subscribe, current, current)

const currentDay = () => localDateKey(new Date(current()))

/** Today, as a key. A page that stays open over midnight draws anew. */
export const useCurrentDay = () => useSyncExternalStore(subscribe, currentDay, currentDay)

/** Whether a time is still to come. A view that asks draws anew once it has passed. */
export function useIsAhead(time = ''): boolean {
  const look = () => Date.parse(time) > Date.now()
  return useSyncExternalStore(subscribe, look, look)
}
