/*
 * Opens the route's url in the in-app browser when isV1WebUrl accepts it, with a loader
 * underneath, and otherwise leaves at once.
 */
import {useEffect, useRef} from 'react'
import * as Layout from '@/components/Layout'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a, useTheme} from '@/components/theme'
import {openInAppBrowser} from '@/platform/links'
import {goHome} from '@/state/shell/navigation/go-back'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {isV1WebUrl} from '@/state/shell/routes/v1'

/** Shows a page of our site in the browser above the app, and is gone when that closes. */
export function WebLinkScreen({route, navigation}: ScreenProps<'WebLink'>) {
  const {atoms} = useTheme()
  // The effect runs again when `navigation` or `route` changes; this mark keeps the browser from
  // opening twice.
  const done = useRef(false)
  useEffect(() => {
    if (done.current) return
    done.current = true
    // With nothing to go back to, it goes home instead. A browser that fails to open leads here
    // too.
    const back = () => (navigation.canGoBack() ? navigation.goBack() : goHome(navigation as never))
    const url = route.params?.url
    if (url && isV1WebUrl(url)) void openInAppBrowser(url).then(back, back)
    else back()
  }, [navigation, route])
  return (
    <Layout.Screen
      testID="webLinkScreen"
      style={[a.flex_1, a.align_center, a.justify_center, atoms.bg]}
    >
      <Loader size="xl" style={atoms.text_contrast_medium} />
    </Layout.Screen>
  )
}
