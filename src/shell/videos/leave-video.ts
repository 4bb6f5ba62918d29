import {CommonActions, StackActions} from '@react-navigation/native'
import {emitSoftReset} from '@/state/shell/navigation/events'
import {navigationRef} from '@/state/shell/navigation/ref'
import {getTabState, TabState} from '@/state/shell/routes/state'
import {videoStripAction} from '@/state/videos/video-strip/strip'

/** Leaves the video for a tab: for "Home" it closes, for any other it can be gone on with. */
export function leaveVideoFor(tab: string) {
  videoStripAction(tab === 'Home' ? 'close' : 'park')
  if (!navigationRef.isReady()) return
  const state = navigationRef.getRootState()
  const place = getTabState(state, tab)
  if (place === TabState.InsideAtRoot) return emitSoftReset()
  const route = `${tab}Tab`
  const target = state?.routes.find(({name}) => name === route)?.state?.key
  navigationRef.dispatch(
    place === TabState.Inside && target
      ? {...StackActions.popToTop(), target}
      : CommonActions.navigate(route),
  )
}
