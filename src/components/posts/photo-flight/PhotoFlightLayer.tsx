import {InFront} from '@/components/layer/Layer'
import {
  callOffFlight,
  useIsLandingAwaited,
  usePhotoFlight,
} from '@/state/posts/handoffs/photo-flight'
import {useLayerPlace} from '@/state/shell/layers'
import {Flight} from './Flight'

/** Draws the picture that is on its way from one page to another, above them all. */
export function PhotoFlightLayer() {
  const flight = usePhotoFlight()
  const isOnItsWay = useIsLandingAwaited() && flight !== null
  useLayerPlace({isOpen: isOnItsWay, covers: false, leave: callOffFlight})
  if (!flight) return null
  const {postUri, from, to} = flight
  return (
    <InFront key={`${postUri}-${from.y}-${to.y}`}>
      <Flight flight={flight} />
    </InFront>
  )
}
