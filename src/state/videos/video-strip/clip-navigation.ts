import {navigate, navigationRef, push} from '@/state/shell/navigation/ref'

// For what plays over the screens and is none of them.
export const clipPush = push
export const clipNavigate = navigate

export function clipGoBack() {
  if (navigationRef.isReady() && navigationRef.canGoBack()) navigationRef.goBack()
}
