import {BackHandler} from 'react-native'

/** Listens to the system's back button. The newest listener is asked first; true takes the press. */
export function onBackButton(listener: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener)
  return () => subscription.remove()
}

/** Leaves the app, as a back press does that nothing takes. */
export function leaveApp() {
  BackHandler.exitApp()
}
