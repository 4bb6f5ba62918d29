import type {VornAction} from '@/lib/assistant/cards/card'
import {openOutside} from '@/platform/links'
import {openComposerAnywhere} from '@/state/shell/composer'
import {navigate} from '@/state/shell/navigation/ref'

const isPlace = (lat?: number, lng?: number) => Number.isFinite(lat) && Number.isFinite(lng)

/** Leaves a conversation for the place that a card stands for. */
export function executeVornAction(action: VornAction) {
  switch (action.kind) {
    case 'open-product':
      return navigate('ProductDetail', {productId: action.id!, source: 'vorn'})
    case 'open-service':
      return navigate('ServiceDetail', {serviceId: action.id!})
    case 'open-store':
      return action.sellerDid
        ? navigate('Store', {sellerDid: action.sellerDid})
        : navigate('StoreByHandle', {handle: action.handle!})
    case 'open-booking':
      return navigate('MyBookingDetail', {bookingId: action.id!})
    case 'open-order':
      return navigate('OrderDetail', {orderId: action.id!})
    case 'open-map': {
      const {lat, lng} = action
      if (!isPlace(lat, lng)) return
      const query = encodeURIComponent(`${lat},${lng}`)
      const address = `https://www.google.com/maps/search/?api=1&query=${query}`
      return void openOutside(address).catch(() => {})
    }
    case 'open-orders':
      return navigate('OrdersHub', {})
    case 'open-products-manager':
      return navigate('ProductsHub', {})
    case 'open-create-listing':
      return openComposerAnywhere({sell: {kind: 'product'}})
    case 'search':
      return navigate('MirvakSearchResults', {q: action.q!})
  }
}
