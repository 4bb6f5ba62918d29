import {useLingui} from '@lingui/react/macro'
import {Fragment} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {Point} from '@/lib/places/geocode'
import {type PickedPlace, pickedHit} from '@/lib/places/picked'
import {useFoundPlaces} from '@/state/places/find'
import {MapRow} from './MapRow'
import {DropRow, Line, useInks} from './rows'

interface Props {
  words: string
  /** What lies close to it comes first. */
  near?: Point
  /** Also towns and their parts, not addresses alone. */
  offersTowns?: boolean
  lineAbove?: boolean
  onPick: (place: PickedPlace) => void
  /** Opens a map to pick a point of it, where none is found. */
  onMap?: () => void
}

const MOST = 6
/** Towns that are left out must not leave the list empty. */
const ASKED = 10

/** The places that the map knows by these words. */
export function FoundPlaces(props: Props) {
  const {words, near, offersTowns = false, lineAbove = false, onPick, onMap} = props
  const {t} = useLingui()
  const {muted} = useInks()
  const {row, selfStart} = useReading()
  const found = useFoundPlaces(words, {limit: ASKED, near})
  const places = found.places.filter(({area}) => offersTowns || !area).slice(0, MOST)
  const isTownAlone = !found.isNone && !found.isPending && !found.hasFailed && found.places.length
  if (!places.length && found.isPending) {
    return (
      <View style={[row, a.align_center, a.gap_md, a.py_md]} testID="placesLooking">
        <Loader size="sm" />
        <Text style={{color: muted}}>{t`Looking on the map…`}</Text>
      </View>
    )
  }
  if (found.hasFailed) {
    return (
      <View style={[a.gap_md, a.py_md]} testID="placesFailed">
        <Text accessibilityLiveRegion="polite" style={[a.leading_snug, {color: muted}]}>
          {t`The map gave no answer. Check your connection.`}
        </Text>
        <Button
          label={t`Try again`}
          color="secondary"
          size="small"
          onPress={found.retry}
          style={selfStart}
        >
          <ButtonText>{t`Try again`}</ButtonText>
        </Button>
      </View>
    )
  }
  if (!places.length && (found.isNone || isTownAlone)) {
    return (
      <View>
        <Text
          testID="placesNone"
          accessibilityLiveRegion="polite"
          style={[a.leading_snug, a.py_md, {color: muted}]}
        >
          {isTownAlone
            ? t`That is a whole town. Add the street.`
            : t`The map doesn’t know this place. Try the street and the town.`}
        </Text>
        {onMap && <MapRow onPress={onMap} />}
      </View>
    )
  }
  return (
    <View>
      {places.map((place, index) => (
        <Fragment key={place.id}>
          {(index > 0 || lineAbove) && <Line />}
          <DropRow
            testID={`foundPlace-${index}`}
            icon={Pin}
            title={place.name}
            sub={place.sub}
            hint={t`Takes this place`}
            onPress={() => onPick(pickedHit(place))}
          />
        </Fragment>
      ))}
    </View>
  )
}
