/** A browser has no status bar: the looks that would lie over it, the last on top. */
export const entries: {icons: 'light' | 'dark'}[] = []

export function pushStatusBarStyle(icons: 'light' | 'dark'): () => void {
  const entry = {icons}
  entries.push(entry)
  return () => {
    const at = entries.indexOf(entry)
    if (at >= 0) entries.splice(at, 1)
  }
}

/** How often it was sent away, and how many screens want it so. */
export const hidden = {calls: 0, by: 0}

export function hideStatusBar() {
  hidden.by++
  hidden.calls++
  return {
    again() {
      hidden.calls++
    },
    show() {
      hidden.by--
    },
  }
}
