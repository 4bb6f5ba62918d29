import {useLingui} from '@lingui/react/macro'
import {type ComponentProps, useState} from 'react'
import {PlaceChooser} from '@/components/places/PlaceChooser'
import type {Point} from '@/lib/places/geocode'
import {labelAt} from '@/lib/places/here'
import {FullMap, MapPanel} from './ride/maps'
import {useBackTo} from './useBackTo'

type Props = Omit<ComponentProps<typeof PlaceChooser>, 'onMap'> & {
  /** Where the map opens. */
  centre?: Point
  /** Points of the map are told by their place alone: nobody waits for an address. */
  isPointEnough?: boolean
}

const RABAT: Point = {lat: 34.02, lng: -6.83}

/** The chooser with its map, for a page of the hub. */
export function ChoosePlace({centre, isPointEnough = false, ...chooser}: Props) {
  const {t} = useLingui()
  const [map, setMap] = useState<'none' | 'panel' | 'full'>('none')
  useBackTo(map === 'none' ? null : () => setMap('none'))
  if (map === 'none') return <PlaceChooser {...chooser} onMap={() => setMap('panel')} />

  const at = centre ?? chooser.near ?? RABAT
  const pick = async ({lat = at.lat, lng = at.lng}: Partial<Point>) => {
    const pinned = t`The place on the map`
    const label = isPointEnough ? pinned : await labelAt({lat, lng}, pinned)
    chooser.onPick({label, lat, lng, from: 'map'})
  }
  return (
    <>
      <MapPanel at={at} onPick={place => void pick(place)} onFull={() => setMap('full')} />
      {map === 'full' && (
        <FullMap at={at} onPick={place => void pick(place)} onClose={() => setMap('panel')} />
      )}
    </>
  )
}
