import {StatusBar} from 'react-native'

/** Lays a look of the status bar over those below it. Returns what takes it away again. */
export function pushStatusBarStyle(icons: 'light' | 'dark'): () => void {
  const entry = StatusBar.pushStackEntry({barStyle: `${icons}-content`, animated: true})
  return () => StatusBar.popStackEntry(entry)
}

/** Sends the status bar away. `again` repeats it: the phone may have brought it back. */
export function hideStatusBar() {
  const look = {hidden: true, animated: true}
  let entry = StatusBar.pushStackEntry(look)
  return {
    again() {
      entry = StatusBar.replaceStackEntry(entry, look)
    },
    show: () => StatusBar.popStackEntry(entry),
  }
}
