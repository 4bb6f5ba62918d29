import {createStore} from '@/base/store'

const open = createStore(false)
export const useIsDrawerOpen = () => open.useValue()
export const useSetDrawerOpen = () => open.set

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
