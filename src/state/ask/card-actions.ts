/*
 * Turns the action of an assistant's card into navigation: the kind picks a screen, the composer
 * or a map outside the app, and the card's fields become its parameters. A kind without a case
 * does nothing.
 */
import type {VornAction} from '@/lib/assistant/cards/card'
import {openOutside} from '@/platform/links'
import {openComposerAnywhere} from '@/state/shell/composer'
import {openInFront} from '@/state/shell/islands/open-from-island'

/**
 * Zero is a valid coordinate, so this tests for finite numbers and not for truthiness; undefined
 * and NaN fail.
 */
const isPlace = (lat?: number, lng?: number) => Number.isFinite(lat) && Number.isFinite(lng)

/** Leaves a conversation for the place that a card stands for. */
export function executeVornAction(action: VornAction) {
  switch (action.kind) {
    case 'open-product':
      // The `!` checks nothing at run time: the card has to bring its id.
      return openInFront('ProductDetail', {productId: action.id!, source: 'vorn'})
    case 'open-service':
      return openInFront('ServiceDetail', {serviceId: action.id!})
    case 'open-store':
      // The DID goes first; without one the card must have a handle.
      return action.sellerDid
        ? openInFront('Store', {sellerDid: action.sellerDid})
        : openInFront('StoreByHandle', {handle: action.handle!})
    case 'open-booking':
      return openInFront('MyBookingDetail', {bookingId: action.id!})
    case 'open-order':
      return openInFront('OrderDetail', {orderId: action.id!})
    case 'open-map': {
      const {lat, lng} = action
      if (!isPlace(lat, lng)) return
      const query = encodeURIComponent(`${lat},${lng}`)
      const address = `https://www.google.com/maps/search/?api=1&query=${query}`
      // A link that fails to open is ignored, and the caller gets nothing to wait for.
      return void openOutside(address).catch(() => {})
    }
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
