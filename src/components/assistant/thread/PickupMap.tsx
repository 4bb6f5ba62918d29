import type {Ref} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {FadeInDown, FadeOut} from 'react-native-reanimated'
import {PointMap, type PointMapHandle} from '@/components/places/map/PointMap'
import {useTheme} from '@/components/theme'
import type {Point} from '@/lib/places/geocode'

interface Props {
  /** To move the map from outside. */
  ref?: Ref<PointMapHandle>
  /** Where it opens. */
  at: Point
  onMoved: (lng: number, lat: number) => void
}

/** Where somebody wants to be met: the point under the pin. No page of the app has one by now. */
export function PickupMap({ref, at, onMoved}: Props) {
  const {bg_contrast_25} = useTheme().atoms
  return (
    <Animated.View
      entering={FadeInDown.duration(260)}
      exiting={FadeOut.duration(160)}
      style={[styles.mapCard, bg_contrast_25]}
    >
      <PointMap ref={ref} at={at} onMoved={({lng, lat}) => onMoved(lng, lat)} />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  mapCard: {height: 200, borderRadius: 18, borderCurve: 'continuous', overflow: 'hidden'},
})
