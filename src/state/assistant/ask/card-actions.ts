/*
 * Sends the user from a card in a conversation to what its action names: the kind selects the
 * opener, and the card's fields become its parameters. A kind without a case does nothing.
 */
import type {VornAction} from '@/lib/assistant/cards/card'
import {openInMaps} from '@/lib/places/open-in-maps'
import {openComposerAnywhere} from '@/state/composer/composer'
import {openRidePage} from '@/state/rides/open'
import {openInFront} from '@/state/shell/islands/open-from-island'

/** Leaves a conversation for the place that a card stands for. */
export function executeVornAction(action: VornAction) {
  switch (action.kind) {
    case 'open-product':
      // `!` only satisfies the type checker, so an id that is absent would travel on as undefined.
      return openInFront('ProductDetail', {productId: action.id!, source: 'vorn'})
    case 'open-service':
      return openInFront('ServiceDetail', {serviceId: action.id!})
    case 'open-store':
      // An empty DID counts as none, and then the handle is needed.
      return action.sellerDid
        ? openInFront('Store', {sellerDid: action.sellerDid})
        : openInFront('StoreByHandle', {handle: action.handle!})
    case 'open-booking':
      return openInFront('MyBookingDetail', {bookingId: action.id!})
    case 'open-order':
      return openInFront('OrderDetail', {orderId: action.id!})
    case 'open-map':
      // The coordinates are passed on as the card has them, with no check here.
      return openInMaps({lat: action.lat, lng: action.lng})
    case 'open-ride':
      // Takes nothing from the card.
      return openRidePage()
    case 'open-orders':
      return openInFront('OrdersHub', {})
    case 'open-products-manager':
      return openInFront('ProductsHub', {})
    case 'open-create-listing':
      return openComposerAnywhere({sell: {kind: 'product'}})
    case 'search':
      return openInFront('MirvakSearchResults', {q: action.q!})
  }
}
