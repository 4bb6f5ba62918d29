import {useEffect} from 'react'
import type {OfferActions} from '@/components/rides/offer'
import {useRideOffer} from '@/components/rides/useRideOffer'
import {laterOf} from '@/lib/rides/later'
import {higherPrice} from '@/lib/rides/price'
import {setAskBarOffer} from '@/state/messages/inbox-island/bar-offer'
import type {RideFlow} from '@/state/rides/flow'
import type {RideState} from '@/state/rides/next'
import {useHubPage, useHubSurface} from '@/state/shell/hub/page'

const actionsOf = (flow: RideFlow): OfferActions => ({
  from: () => flow.set({step: 'to'}),
  editFrom: () => flow.set({step: 'from', isEditing: true}),
  to: () => void flow.askRoad({scheduledFor: laterOf(flow.get())}),
  editTo: () => flow.set({step: 'to', isEditing: true}),
  driver: () => void flow.confirmDriver(),
  further: () => void flow.askRoad({reach: 'wider'}),
  watch: () => void flow.watchIt(),
  higher: () => void flow.askAgain(higherPrice(flow.get().lastPrice)),
})

/** On the home the page's step stands on the bar, for as long as the page is on top. */
export function useHomeOffer(flow: RideFlow, ride: RideState) {
  const {home} = useHubSurface()
  const {isTop} = useHubPage()
  const offer = useRideOffer(ride, actionsOf(flow))
  const isShown = home && isTop
  // What it says, so that a redraw alone puts nothing new on the bar.
  const said = JSON.stringify(offer)
  useEffect(() => {
    if (isShown) setAskBarOffer(offer, 'home')
  }, [isShown, said])
  useEffect(() => {
    if (isShown) return () => setAskBarOffer(null, 'home')
  }, [isShown])
}
