import {afterFrame} from '@/base/after-frame'
import type {Store} from '@/base/store'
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

/**
 * A store for views alone, which rests in a pocket. What changes there is not drawn but kept, change by change,
 * until somebody looks: after a night of listening the phone would stand still over it.
 */
export function whileSeen<T>({get, subscribe}: Store<T>): Pick<Store<T>, 'get' | 'subscribe'> {
  return {
    get,
    subscribe(listener) {
      const tell = () => {
        if (getCurrentState() !== 'background') listener(get())
      }
      const forget = subscribe(tell)
      const appState = onAppStateChange(tell)
      return () => {
        forget()
        appState.remove()
      }
    },
  }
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
