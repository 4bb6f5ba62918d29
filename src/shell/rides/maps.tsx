import {useLingui} from '@lingui/react/macro'
import {type Ref, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {FadeInDown} from 'react-native-reanimated'
import {BigAction} from '@/components/hub/BigAction'
import {useReading} from '@/components/kit/reading'
import {FullMap as WholeMap} from '@/components/places/map/FullMap'
import {PointMap, type PointMapHandle} from '@/components/places/map/PointMap'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {Point} from '@/lib/places/geocode'
import type {RidePlace} from '@/lib/rides/places'
import {SecondAction} from '../hub/pieces'

interface Props {
  /** What lies under the pin. */
  at: Point
  onMoved: (centre: Point) => void
  /** A point was picked, and its words are looked for. */
  isBusy?: boolean
  onPick: (place: RidePlace) => void
}

/** The point under the pin, which can be picked once people see the map. */
function useCentre({at, isBusy = false, onMoved, onPick}: Props) {
  const {t} = useLingui()
  const [isReady, setReady] = useState(false)
  const label = t`The place on the map`
  const pick = () => onPick({label, lat: at.lat, lng: at.lng, from: 'map'})
  return {canPick: isReady && !isBusy, pick, map: {at, onMoved, onReady: setReady}}
}

function usePickTexts() {
  const {t} = useLingui()
  return {label: t`This place`, hint: t`Takes the place under the pin`}
}

/** Of the screen's height: the buttons below are in sight on a small phone, too. */
const PANEL = 0.4

interface PanelProps extends Props {
  /** To move it from outside. */
  ref?: Ref<PointMapHandle>
  onFull: () => void
}

/** A map within the page. */
export function MapPanel({ref, onFull, ...props}: PanelProps) {
  const {t} = useLingui()
  const {canPick, pick, map} = useCentre(props)
  const {height} = useWindowDimensions()
  const {muted} = useSheetTones()
  const {row} = useReading()
  const texts = usePickTexts()
  return (
    <Animated.View entering={FadeInDown.duration(200)} testID="hubRideMap" style={a.gap_md}>
      <View style={[styles.panel, {height: Math.round(height * PANEL)}]}>
        <PointMap ref={ref} {...map} />
      </View>
      <View style={[row, a.gap_sm]}>
        <SecondAction
          testID="hubRideMapFull"
          label={t`Larger`}
          hint={t`Opens the map over the whole screen`}
          onPress={onFull}
        />
        <View style={a.flex_1}>
          <BigAction testID="hubRideMapPick" {...texts} disabled={!canPick} onPress={pick} />
        </View>
      </View>
      <Text style={[a.text_sm, a.leading_snug, a.text_center, {color: muted}]}>
        {t`Move the map until the pin is where you mean.`}
      </Text>
    </Animated.View>
  )
}

/** The same map over the whole screen. */
export function FullMap({
  at,
  isBusy = false,
  onMoved,
  onPick,
  onClose,
}: Props & {onClose: () => void}) {
  const {t} = useLingui()
  const texts = usePickTexts()
  return (
    <WholeMap at={at} onMoved={onMoved} onClose={onClose} testID="hubRideFull">
      {({lat, lng}, isReady) => (
        <BigAction
          testID="hubRideFullPick"
          {...texts}
          disabled={!isReady || isBusy}
          onPress={() => onPick({label: t`The place on the map`, lat, lng, from: 'map'})}
        />
      )}
    </WholeMap>
  )
}

const styles = StyleSheet.create({
  panel: {borderRadius: 18, overflow: 'hidden'},
})
