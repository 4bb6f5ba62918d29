import {StackActions, useNavigation} from '@react-navigation/native'
import {IS_GAMES_APP} from '@/env'
import {catchSecondTap} from '../layers'
import {TAB_ROOTS} from '../routes/v1'
import type {ScreenNavigation} from './params'
import {backTo} from './ref'

/** Goes back, or to the app's first screen where there is nothing to go back to. */
export function useGoBack(before?: () => void) {
  const navigation = useNavigation<ScreenNavigation>()
  return () => {
    before?.()
    // The next page has its arrow in the same place.
    catchSecondTap()
    if (navigation.canGoBack()) navigation.goBack()
    else goHome(navigation)
  }
}

export function goHome(navigation: ScreenNavigation) {
  const first = IS_GAMES_APP ? 'Games' : TAB_ROOTS.HomeTab
  // In its own stack the first screen takes the place of the one that is left.
  if (navigation.getState().routeNames.includes(first)) {
    navigation.dispatch(StackActions.popTo(first))
  } else {
    backTo('HomeTab', first)
  }
}
