import {useLingui} from '@lingui/react/macro'
import {type ComponentProps, useRef, useState} from 'react'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import type {PointMapHandle} from '@/components/places/map/PointMap'
import {PlaceChooser} from '@/components/places/PlaceChooser'
import {type Point, RABAT} from '@/lib/places/geocode'
import {labelAt} from '@/lib/places/here'
import {FullMap, MapPanel} from '../rides/maps'
import {useBackTo} from './useBackTo'

type Props = Omit<ComponentProps<typeof PlaceChooser>, 'onMap'> & {
  /** Where the map opens. */
  centre?: Point
  /** Points of the map are told by their place alone: nobody waits for an address. */
  isPointEnough?: boolean
}

/** The chooser with its map, for a page of the hub. */
export function ChoosePlace({centre, isPointEnough = false, ...chooser}: Props) {
  const {t} = useLingui()
  const [map, setMap] = useState<'none' | 'panel' | 'full'>('none')
  useBackTo(map === 'none' ? null : () => setMap('none'))
  // The two maps show the same: who looks closer goes on from there.
  const [seen, setSeen] = useState<Point>()
  const panel = useRef<PointMapHandle>(null)
  const {isBusy, once} = useOnce()
  // Back from the map takes back what its button began.
  const isMapHere = useIsHere(map !== 'none')
  if (map === 'none') return <PlaceChooser {...chooser} onMap={() => setMap('panel')} />

  const at = seen ?? centre ?? chooser.near ?? RABAT
  const pick = async (point: Partial<Point>) => {
    const {lat, lng} = {lat: point.lat ?? at.lat, lng: point.lng ?? at.lng}
    const pinned = t`The place on the map`
    const label = isPointEnough ? pinned : await labelAt({lat, lng}, pinned)
    if (isMapHere()) chooser.onPick({label, lat, lng, from: 'map'})
  }
  const choice = {
    at,
    isBusy,
    onMoved: setSeen,
    onPick: (place: Partial<Point>) => once(() => pick(place)),
  }
  const closeFull = () => {
    setMap('panel')
    if (seen) panel.current?.center(seen)
  }
  return (
    <>
      <MapPanel ref={panel} {...choice} onFull={() => setMap('full')} />
      {map === 'full' && <FullMap {...choice} onClose={closeFull} />}
    </>
  )
}
