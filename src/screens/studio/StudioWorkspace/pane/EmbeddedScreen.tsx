/*
 * Looks up a route's screen and renders it with a hand-built route object and the surrounding
 * navigator's navigation. A suspended screen shows placeholder rows, and one that throws shows an
 * error with a retry. A route without an entry in the screen table renders nothing.
 */
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {Suspense, useState} from 'react'
import {View} from 'react-native'
import {ErrorBoundary} from '@/components/ErrorBoundary/ErrorBoundary'
import {LoadError} from '@/components/List/LoadError'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import type {RouteName} from '@/state/shell/routes/table'
import {useSellerDid} from '@/state/studio/seller'
import {screenIn} from './screens'

interface Props {
  route: RouteName
  routeParams: object
}

/** A page of the studio as its navigator would show it, inside the workspace. */
export function EmbeddedScreen({route, routeParams}: Props) {
  const {t} = useLingui()
  const navigation = useNavigation<ScreenNavigation>()
  const [attempt, setAttempt] = useState(0)
  const sellerDid = useSellerDid((routeParams as {sellerDid?: unknown}).sellerDid)
  const Screen = screenIn(route)
  if (!Screen) return null
  // Preloads first and raises the attempt only on success; as the boundary's key, the new number
  // remounts it without its error. A failed preload is swallowed, so the error view stays and can
  // be tried again.
  const again = () =>
    void Screen.preload().then(
      () => setAttempt(attempt + 1),
      () => {},
    )
  return (
    <ErrorBoundary
      key={attempt}
      renderError={() => (
        <LoadError variant="page" sentence={t`This page could not be opened.`} onRetry={again} />
      )}
    >
      <Suspense fallback={<Waiting />}>
        <Screen
          route={{key: route, name: route, params: {...routeParams, sellerDid}}}
          navigation={navigation}
        />
      </Suspense>
    </ErrorBoundary>
  )
}

const Waiting = () => (
  <View style={[a.px_lg, a.pt_md]}>
    <Loading rows={6} leading="thumb" subtitle />
  </View>
)
