import {i18n, type MessageDescriptor} from '@lingui/core'
import {createOnceEach} from '@/base/once'
import {isMissing} from '@/lib/api/mirvak/missing'
import {backendWords} from '@/lib/errors/texts'
import {bidOnDelivery, deliveryBidOf} from '@/lib/rides/api/courier'
import {type OpenDelivery, type OpenRide, offerRide} from '@/lib/rides/api/ride'
import type {Core} from './core'
import {DELIVERY_OFFERED, NOT_OFFERED, OFFERED} from './lines'

/** Offers for rides and meals, each thing once at a time. */
export function createOffering({hands, now, tell, say, during, wasHeard}: Core) {
  const offers = createOnceEach<void>()

  /** An offer that failed, unless it `isThere` after all. */
  async function refused(error: unknown, isThere: () => boolean, sent: MessageDescriptor) {
    const wasSent = await wasHeard(error, isThere)
    say(wasSent ? i18n._(sent) : (backendWords(error) ?? i18n._(NOT_OFFERED)))
  }

  const answer = ({id}: OpenRide, price: number, etaMin: number) =>
    offers(id, async () => {
      hands.haptic('Light')
      tell({is: 'offering', id, price})
      try {
        await during(() => offerRide({requestId: id, price, etaMin}))
        tell({is: 'offered', id, price})
      } catch (error) {
        if (isMissing(error)) return tell({is: 'rider gone', id})
        const isThere = () => now().requests.some(one => one.id === id && one.bid)
        await refused(error, isThere, OFFERED)
      }
    })

  const bidFood = ({id}: OpenDelivery, price: number, etaMin: number) =>
    offers(id, async () => {
      hands.haptic('Light')
      try {
        await during(() => bidOnDelivery({requestId: id, price, etaMin}))
        tell({is: 'meal offered', id, bid: deliveryBidOf({price, etaMin})})
      } catch (error) {
        if (isMissing(error)) return tell({is: 'meal gone', id})
        const isThere = () => now().deliveries.some(one => one.id === id && one.bid)
        await refused(error, isThere, DELIVERY_OFFERED)
      }
    })

  return {answer, bidFood}
}
