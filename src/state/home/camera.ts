import {Easing, makeMutable, withTiming} from 'react-native-reanimated'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** How far the camera has come in over Home, 0 to 1. A finger may write it too. */
export const homeCameraAt = makeMutable(0)

const EASE = Easing.out(Easing.cubic)
const OPEN_MS = 300
const CLOSE_MS = 240

/** Runs the camera in or out, from where it is. */
export const driveHomeCamera = (open: boolean) =>
  homeCameraAt.set(withTiming(open ? 1 : 0, {duration: open ? OPEN_MS : CLOSE_MS, easing: EASE}))

const open = createStore(false)
const busy = createStore(false)

/** The camera itself follows the flag. One that is only pulled part-way in is brought to its end here. */
export function openHomeCamera() {
  if (open.get()) driveHomeCamera(true)
  else open.set(true)
}
export function closeHomeCamera() {
  if (open.get()) open.set(false)
  else if (homeCameraAt.get() > 0) driveHomeCamera(false)
}
/** For what asks once; the app's own road is `useHomeCameraOpen`. */
export const isHomeCameraOpen = open.get
export const useHomeCameraOpen = () => open.useValue()

export const setHomeCameraBusy = (flag: boolean) => busy.set(flag)
export const useHomeCameraBusy = () => busy.useValue()

registerAccountReset('home camera', () => {
  closeHomeCamera()
  busy.set(false)
})

/** How round the screen's corners are while the camera comes in over it, and whether they clip. */
export function cornersFor(at: number, corner: number) {
  'worklet'
  return {borderRadius: Math.min(1, 8 * at) * corner, clips: at > 0.001}
}
