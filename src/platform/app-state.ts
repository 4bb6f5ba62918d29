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
