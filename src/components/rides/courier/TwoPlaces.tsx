/*
 * Shows where a delivery is fetched and where it goes, one place above the other. Place decides
 * whether the label it was given will do; if not, Street asks for words for the coordinates and
 * passes them on as the label. Both ways end in Words, which draws plain text or, with opens set,
 * a row that leads to the phone's maps.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP} from '@/components/kit/tokens'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {Point} from '@/lib/places/geocode'
import {isPinned} from '@/lib/places/label'
import {openInMaps} from '@/lib/places/open-in-maps'
import type {DeliveryStop} from '@/lib/rides/api/courier'
import {usePointWords} from '@/state/places/words'

interface Props {
  pickup: DeliveryStop
  drop: DeliveryStop
  /** A press shows the place in the phone's maps. */
  opens?: boolean
}

/** Where something begins, and where it goes. */
export function TwoPlaces({pickup, drop, opens = false}: Props) {
  const {t} = useLingui()
  // Rows that open maps bring a height of their own, so the gap is left to the plain ones. The
  // false that remains otherwise is ignored as a style.
  return (
    <View style={!opens && a.gap_sm}>
      <Place label={t({message: 'From', context: 'A ride'})} place={pickup} opens={opens} />
      <Place label={t({message: 'To', context: 'A ride'})} place={drop} opens={opens} />
    </View>
  )
}

interface PlaceProps {
  label: string
  place: DeliveryStop
  opens: boolean
}

/**
 * The choice is made between two components because usePointWords is a hook and can't be called
 * conditionally. This way it runs just for the places that need it.
 */
function Place(props: PlaceProps) {
  const {label, lat, lng} = props.place
  // A label counts unless it is empty or isPinned holds for it. Without both coordinates there is
  // nothing to look up, so such a place goes to Words even with no label. Past this check
  // TypeScript knows lat and lng as numbers.
  const isNamed = (label && !isPinned(label)) || lat === undefined || lng === undefined
  return isNamed ? <Words {...props} /> : <Street {...props} at={{lat, lng}} />
}

/** Somebody waits where their phone is: the driver's own maps know the street. */
function Street({at, place, ...props}: PlaceProps & {at: Point}) {
  const {words} = usePointWords(at)
  // Only the label is replaced, and in a copy: lat and lng stay with the place that openInMaps
  // gets.
  return <Words {...props} place={{...place, label: words}} />
}

function Words({label, place, opens}: PlaceProps) {
  const {t} = useLingui()
  const {muted, accent} = useSheetTones()
  const {listed, row} = useReading()
  const press = useIslandPress()
  // Steps in for a place with no label and for one whose words came back empty.
  const words = place.label || t`A place on the map`
  const spoken = listed([label, words])
  const lines = (
    <View style={[a.flex_1, a.gap_2xs]}>
      <Text style={[a.text_sm, a.leading_snug, {color: muted}]}>{label}</Text>
      <Text emoji numberOfLines={2} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
        {words}
      </Text>
    </View>
  )
  // Plain rows are still one accessible element, so label and place are read out together and not
  // as two stops.
  if (!opens) {
    return (
      <View accessible accessibilityLabel={spoken} style={row}>
        {lines}
      </View>
    )
  }
  return (
    <Pressable
      {...press(() => openInMaps(place))}
      accessibilityRole="link"
      accessibilityLabel={spoken}
      accessibilityHint={t`Shows it in your phone’s maps`}
      style={({pressed}) => [row, a.align_center, a.gap_md, styles.tall, pressed && {opacity: 0.6}]}
    >
      {lines}
      <Pin size="md" fill={accent} />
    </Pressable>
  )
}

/**
 * Keeps the row 8 above the smallest height for a tap, even with short words.
 */
const styles = StyleSheet.create({tall: {minHeight: MIN_TAP + 8}})
