import {StackActions, useNavigation} from '@react-navigation/native'
import {IS_GAMES_APP} from '@/env'
import {catchSecondTap} from '../layers'
import {TAB_ROOTS} from '../routes/v1'
import type {AppParams, ScreenNavigation} from './params'
import {type Args, backTo} from './ref'

/**
 * Leaves the page, to the app's first screen where there is nothing to go back to. An answer can come when another
 * page lies over it, or when it is gone: the others stay.
 */
export function useGoBack(before?: () => void) {
  const navigation = useNavigation<ScreenNavigation>()
  return () => {
    before?.()
    if (!navigation.isFocused()) return popOwn(navigation)
    // The next page has its arrow in the same place.
    catchSecondTap()
    if (navigation.canGoBack()) navigation.goBack()
    else goHome(navigation)
  }
}

/** The page goes, with those right below it where there are `pages` to go: not what lies over it by then. */
export function popOwn(navigation: Pick<ScreenNavigation, 'dispatch' | 'getState'>, pages = 1) {
  navigation.dispatch({...StackActions.pop(pages), target: navigation.getState().key})
}

/** The page makes way for another once it is known which: it alone, whatever lies over it by then. */
export function giveWay<Name extends keyof AppParams>(
  navigation: Pick<ScreenNavigation, 'dispatch' | 'getState'>,
  ...[name, params]: Args<Name>
) {
  navigation.dispatch({...StackActions.replace(name, params), target: navigation.getState().key})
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
