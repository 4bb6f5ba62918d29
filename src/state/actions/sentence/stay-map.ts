import {Easing, makeMutable, withTiming} from 'react-native-reanimated'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {useAction} from '@/state/home/explore/action'

const OPENING = {duration: 240, easing: Easing.out(Easing.cubic)}

const open = createStore(false)

/** How far the map of a stay is open, from 0 to 1. */
export const stayMapK = makeMutable(0)

function show(isOpen: boolean) {
  open.set(isOpen)
  stayMapK.set(withTiming(isOpen ? 1 : 0, OPENING))
}

export const useStayMapOpen = () => open.useValue()
export const openStayMap = () => show(true)
/** Tells whether there was one to close. */
export function closeStayMap(): boolean {
  if (!open.get()) return false
  show(false)
  return true
}

/** A stay's sentence asks for its place, which the map can answer. */
export function useStayWhereStep(): boolean {
  const action = useAction()
  return !!action?.inTab && action.key === 'stay' && action.editing === 'where'
}

registerAccountReset('stay map', closeStayMap)
