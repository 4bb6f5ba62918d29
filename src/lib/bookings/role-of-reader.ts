import type {Service} from '@/lib/bookings/api/services/record'
import {isRecommendedBy} from '@/lib/shop/market/affiliate'

/** What a service under a post is to whoever reads it; nothing while it can't be booked. */
export function roleIn(
  service: Pick<Service, 'status' | 'sellerDid' | 'affiliateLink'> | null | undefined,
  did: string | undefined,
): 'affiliate' | 'seller' | 'buyer' | undefined {
  if (service?.status !== 'active') return
  if (isRecommendedBy(service, did)) return 'affiliate'
  return service.sellerDid === did ? 'seller' : 'buyer'
}
