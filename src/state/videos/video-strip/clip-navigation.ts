import {StackActions} from '@react-navigation/native'
import {navigate, navigationRef, push} from '@/state/shell/navigation/ref'

// For what plays over the screens and is none of them.
export const clipPush = push
export const clipNavigate = navigate

const canGoBack = () => navigationRef.isReady() && navigationRef.canGoBack()

export function clipGoBack() {
  if (canGoBack()) navigationRef.goBack()
}

/** For a clip that leads back to where its stack began. */
export function clipPopToTop() {
  if (canGoBack()) navigationRef.dispatch(StackActions.popToTop())
}
