import {preview} from './preview'

export const source = preview.appState

if (typeof document !== 'undefined') {
  const follow = () => source.set(document.hidden ? 'background' : 'active')
  document.addEventListener('visibilitychange', follow)
}

export const onMemoryWarning = (listener: () => void): {remove(): void} => ({
  remove: preview.memoryWarnings.subscribe(listener),
})
