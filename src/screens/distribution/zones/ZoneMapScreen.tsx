/*
 * Loads the zones and a starting point side by side and mounts the drawing once both are there;
 * until then a loader turns. The page for a failed load comes only while no zones are held, so a
 * later fetch that fails leaves the drawn zones in sight. A zone named by the route is handed on
 * as the first choice.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {View} from 'react-native'
import {LoadError} from '@/components/List/LoadError'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a, useTheme} from '@/components/theme'
import {type Point, RABAT} from '@/lib/places/geocode'
import {quietPoint} from '@/lib/places/here'
import {ScreenHeader} from '@/screens/distribution/kit/ScreenHeader'
import {useNeighborhoods} from '@/state/distribution/queries/queries'
import type {DistributionScreenProps} from '../routes'
import {ZoneDrawing} from './ZoneDrawing'

/** Where the zones lie. Their shapes are drawn here. */
export function ZoneMapScreen({route}: DistributionScreenProps<'ZoneMap'>) {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  const {data, isError, refetch} = useNeighborhoods()
  const at = useStart()
  return (
    <View testID="zoneMap" style={[a.flex_1, bg]}>
      <ScreenHeader title={t`Zone map`} />
      {data && at ? (
        <ZoneDrawing zones={data} at={at} first={route.params?.zoneId} />
      ) : isError && !data ? (
        <LoadError
          variant="page"
          sentence={t`The zones could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <View style={[a.flex_1, a.align_center, a.justify_center]}>
          <Loader size="lg" />
        </View>
      )}
    </View>
  )
}

/** The first zone is drawn where one is, as far as the phone tells that without a question. */
function useStart() {
  const [at, setAt] = useState<Point>()
  useEffect(() => {
    // Until this settles there is no point and the loader stays. Where the phone tells nothing,
    // RABAT stands in.
    quietPoint().then(point => setAt(point ?? RABAT))
  }, [])
  return at
}
