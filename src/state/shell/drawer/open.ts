import {createFlag} from '../page-flags/flag'

const open = createFlag('DrawerOpen')
export const Provider = open.Provider
export const useIsDrawerOpen = open.useValue
export const useSetDrawerOpen = open.useSet

let pendingReopen = false

/** Asks for the drawer to be open again on the way back from a screen that it opened. */
export function setPendingDrawerReopen(flag: boolean) {
  pendingReopen = flag
}

/** Tells once whether that was asked. */
export function consumePendingDrawerReopen(): boolean {
  const pending = pendingReopen
  pendingReopen = false
  return pending
}
