import {afterFrame} from '@/base/after-frame'
import {source} from './app-state-source'

/** "active" while the app is in front; anything else ("background", "inactive") is not. */
export function getCurrentState(): string {
  return source.get()
}

export function useAppState(): string {
  return source.useValue()
}

export function onAppStateChange(listener: (state: string) => void): {remove(): void} {
  return {remove: source.subscribe(listener)}
}

/** Answers at once, or, in a pocket, when somebody looks again. */
export async function untilSeen(): Promise<void> {
  if (getCurrentState() !== 'background') return
  await new Promise<void>(done => {
    const {remove} = onAppStateChange(state => {
      if (state === 'background') return
      remove()
      done()
    })
  })
}

/** Lets a press show before what it leads to begins. Who leaves the app sees no more frames: then that is at once. */
export async function onceShown() {
  if (getCurrentState() !== 'active') return
  await new Promise<void>(done => {
    const end = () => {
      forget()
      leaving.remove()
      done()
    }
    const forget = afterFrame(end)
    const leaving = onAppStateChange(end)
  })
}
