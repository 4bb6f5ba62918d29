import {StatusBar} from 'react-native'

/** Lays a look of the status bar over those below it. Returns what takes it away again. */
export function pushStatusBarStyle(icons: 'light' | 'dark'): () => void {
  const entry = StatusBar.pushStackEntry({barStyle: `${icons}-content`, animated: true})
  return () => StatusBar.popStackEntry(entry)
}
