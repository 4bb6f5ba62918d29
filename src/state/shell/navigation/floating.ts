import {useIsDrawerOpen, useSetDrawerOpen} from '../drawer/open'

interface Closer {
  /** Closes the topmost and tells whether there was one. */
  close(): boolean
  /** Where several can lie over each other. */
  closeAll?(): void
}

type Kind = 'lightbox' | 'modal' | 'dialog' | 'composer'

const closers = new Map<Kind, Closer>()

/** Whoever draws something over the screens tells here how it is closed. */
export function registerFloating(kind: Kind, closer: Closer) {
  closers.set(kind, closer)
  return () => {
    if (closers.get(kind) === closer) closers.delete(kind)
  }
}

const FIRST_TO_GO: Kind[] = ['lightbox', 'modal', 'dialog', 'composer']
const ALL: Kind[] = ['lightbox', 'modal', 'composer', 'dialog']

/** Closes the topmost of what floats over the screens. A drawer is closed, too, but doesn't count. */
export function useCloseAnyActiveElement(): () => boolean {
  const setDrawerOpen = useSetDrawerOpen()
  return () => {
    if (FIRST_TO_GO.some(kind => closers.get(kind)?.close())) return true
    setDrawerOpen(false)
    return false
  }
}

export function useCloseAllActiveElements(): () => void {
  const setDrawerOpen = useSetDrawerOpen()
  return () => {
    for (const kind of ALL) {
      const closer = closers.get(kind)
      if (closer?.closeAll) closer.closeAll()
      else closer?.close()
    }
    setDrawerOpen(false)
  }
}

/** For the system's back button: whether it closed anything, the drawer included. */
export function useBackClosesFloating(): () => boolean {
  const drawerOpen = useIsDrawerOpen()
  const closeAny = useCloseAnyActiveElement()
  return () => closeAny() || drawerOpen
}
