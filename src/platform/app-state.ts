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
