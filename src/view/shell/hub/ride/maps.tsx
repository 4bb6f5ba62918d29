/*
 * Lets people pick a point by moving a map under a pin, either in a panel within the page or over
 * the whole screen. Both forms hand onPick a place with the coordinates of the centre, a fixed
 * label and the origin "map". The button stays disabled until the map reports that it is ready.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {FadeInDown} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {FullMap as WholeMap} from '@/components/map/FullMap'
import {PointMap} from '@/components/map/PointMap'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {Point} from '@/lib/places/geocode'
import type {RidePlace} from '@/state/ride/places'
import {Go, Quiet} from './pieces'

interface Props {
  /** Where the map opens. */
  at: Point
  onPick: (place: RidePlace) => void
}

/** The centre of a map, which can be picked once people see the map. */
function useCentre({at, onPick}: Props) {
  const {t} = useLingui()
  // Takes at from the first render alone; after that the centre changes only when the map reports
  // a move.
  const [centre, setCentre] = useState(at)
  const [isReady, setReady] = useState(false)
  const label = t`The place on the map`
  // The label is the same for every point. A caller that wants an address has to look it up from
  // lat and lng, as ChoosePlace does.
  const pick = () => onPick({label, lat: centre.lat, lng: centre.lng, from: 'map'})
  return {isReady, pick, map: {at, onMoved: setCentre, onReady: setReady}}
}

function usePickTexts() {
  const {t} = useLingui()
  return {label: t`This place`, hint: t`Takes the place under the pin`}
}

/** Of the screen's height: the buttons below are in sight on a small phone, too. */
const PANEL = 0.4

/** A map within the page. */
export function MapPanel({onFull, ...props}: Props & {onFull: () => void}) {
  const {t} = useLingui()
  const {isReady, pick, map} = useCentre(props)
  // The panel takes 40% of this, so a window 800 high gives 320, and it follows when the window
  // changes size.
  const {height} = useWindowDimensions()
  const {muted} = useSheetTones()
  const {row} = useReading()
  const texts = usePickTexts()
  return (
    <Animated.View entering={FadeInDown.duration(200)} testID="hubRideMap" style={a.gap_md}>
      <View style={[styles.panel, {height: Math.round(height * PANEL)}]}>
        <PointMap {...map} />
      </View>
      <View style={[row, a.gap_sm]}>
        <Quiet
          testID="hubRideMapFull"
          label={t`Larger`}
          hint={t`Opens the map over the whole screen`}
          onPress={onFull}
        />
        <View style={a.flex_1}>
          <Go testID="hubRideMapPick" {...texts} disabled={!isReady} onPress={pick} />
        </View>
      </View>
      <Text style={[a.text_sm, a.leading_snug, a.text_center, {color: muted}]}>
        {t`Move the map until the pin stands where you mean.`}
      </Text>
    </Animated.View>
  )
}

/** The same map over the whole screen. */
export function FullMap({at, onPick, onClose}: Props & {onClose: () => void}) {
  const {t} = useLingui()
  // The whole-screen map hands its centre and readiness to the function below, so useCentre is not
  // needed here.
  const texts = usePickTexts()
  return (
    <WholeMap at={at} onClose={onClose} testID="hubRideFull">
      {({lat, lng}, isReady) => (
        <Go
          testID="hubRideFullPick"
          {...texts}
          disabled={!isReady}
          onPress={() => onPick({label: t`The place on the map`, lat, lng, from: 'map'})}
        />
      )}
    </WholeMap>
  )
}

const styles = StyleSheet.create({
  panel: {borderRadius: 18, overflow: 'hidden'},
})
