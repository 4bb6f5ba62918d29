import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {FadeInDown} from 'react-native-reanimated'
import {IslandGlass} from '@/components/glass/surfaces'
import {TimesLarge_Stroke2_Corner0_Rounded as Times} from '@/components/icons/TimesLarge'
import {FIELD_H} from '@/components/island/measures'
import {useReading} from '@/components/kit/reading'
import {Layer} from '@/components/layer/Layer'
import {PointMap} from '@/components/map/PointMap'
import {Portal} from '@/components/Portal/Portal'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Point} from '@/lib/places/geocode'
import {useSafeAreaInsets} from '@/platform/safe-area'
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
  const [centre, setCentre] = useState(at)
  const [isReady, setReady] = useState(false)
  const label = t`The place on the map`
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
export function FullMap({onClose, ...props}: Props & {onClose: () => void}) {
  return (
    <Portal>
      <Layer leave={onClose} fills>
        <Whole onClose={onClose} {...props} />
      </Layer>
    </Portal>
  )
}

function Whole({onClose, ...props}: Props & {onClose: () => void}) {
  const {t} = useLingui()
  const {isReady, pick, map} = useCentre(props)
  const {top, bottom} = useSafeAreaInsets()
  const {atoms} = useTheme()
  const {atEnd} = useReading()
  return (
    <View style={[StyleSheet.absoluteFill, atoms.bg]}>
      <PointMap {...map} foot={bottom + 14 + FIELD_H} />
      <Pressable
        testID="hubRideFullClose"
        accessibilityRole="button"
        accessibilityLabel={t`Close the map`}
        accessibilityHint=""
        hitSlop={4}
        onPress={onClose}
        style={[a.absolute, {top: top + 10, width: 40}, atEnd(14)]}
      >
        <IslandGlass height={40} lift="soft" crisp>
          <View style={[a.flex_1, a.align_center, a.justify_center]}>
            <Times size="sm" style={atoms.text} />
          </View>
        </IslandGlass>
      </Pressable>
      <View style={[styles.foot, {bottom: bottom + 14}]}>
        <Go testID="hubRideFullPick" {...usePickTexts()} disabled={!isReady} onPress={pick} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  panel: {borderRadius: 18, overflow: 'hidden'},
  // Beside it stands whose map it is.
  foot: {position: 'absolute', left: 56, right: 56},
})
