import {StackActions} from '@react-navigation/native'
import type {AppParams} from '../navigation/params'
import {navigate, navigationRef} from '../navigation/ref'

/** For what plays over the screens and is none of them. */
export function clipPush<Name extends keyof AppParams>(name: Name, params?: AppParams[Name]) {
  if (navigationRef.isReady()) navigationRef.dispatch(StackActions.push(name, params))
}

export const clipNavigate = navigate

export function clipGoBack() {
  if (navigationRef.isReady() && navigationRef.canGoBack()) navigationRef.goBack()
}

export function clipPopToTop() {
  if (navigationRef.isReady() && navigationRef.canGoBack()) {
    navigationRef.dispatch(StackActions.popToTop())
  }
}
