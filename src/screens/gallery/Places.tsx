/*
 * Tries out the map, the place chooser and the town field, and prints what each one reports as
 * text with a test ID. The map is driven through its ref, by the button and by the chooser alike,
 * and reports its centre and readiness back through callbacks. The place and the town are kept
 * apart, so that choosing one leaves the other as it was.
 */
import {useRef, useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {PointMap, type PointMapHandle} from '@/components/places/map/PointMap'
import {PlaceChooser} from '@/components/places/PlaceChooser'
import {SavePlaceOffer} from '@/components/places/SavePlaceOffer'
import {TownField} from '@/components/places/TownField'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {type Point, RABAT} from '@/lib/places/geocode'
import type {PickedPlace} from '@/lib/places/picked'
import type {Town} from '@/lib/places/town'
import {Sample} from './pieces'

const SALE = {lat: 34.0383, lng: -6.81}

export function Places() {
  // Undefined until something is picked. The offer to save is hidden till then, and JSON.stringify
  // gives undefined, which draws no text.
  const [place, setPlace] = useState<PickedPlace>()
  const [town, setTown] = useState<Town>()
  // The field reports the street apart from the town. Both are spread into one object for
  // printing, so before a town is chosen the street stands there alone.
  const [street, setStreet] = useState('')
  // Starts at the same point as the map, so the printed numbers fit before the first move.
  const [at, setAt] = useState<Point>(RABAT)
  const [isReady, setReady] = useState(false)
  // Null until the map is mounted, hence the optional calls to center.
  const map = useRef<PointMapHandle>(null)
  return (
    <View style={a.gap_xl}>
      <Sample label="A map under a pin">
        <View style={{height: 320, borderRadius: 18, overflow: 'hidden'}}>
          <PointMap ref={map} at={RABAT} onMoved={setAt} onReady={setReady} />
        </View>
        <Text testID="galleryMapPoint" style={a.tabular}>
          {`${isReady ? 'ready' : 'waiting'} ${at.lat.toFixed(4)} ${at.lng.toFixed(4)}`}
        </Text>
        <Button
          label="Salé"
          color="secondary"
          size="small"
          onPress={() => map.current?.center(SALE)}
        >
          <ButtonText>Salé</ButtonText>
        </Button>
      </Sample>
      <Sample label="A place">
        <PlaceChooser onPick={setPlace} onMap={() => map.current?.center(RABAT)} />
        {place && <SavePlaceOffer lineAbove place={place} />}
        <Text testID="galleryPlace">{JSON.stringify(place)}</Text>
      </Sample>
      <Sample label="A town, with a street">
        <TownField town={town} onChange={setTown} onStreet={setStreet} />
        <Text testID="galleryTown">{JSON.stringify({...town, street})}</Text>
      </Sample>
    </View>
  )
}
