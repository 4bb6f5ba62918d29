import {useServicesQuery} from '@/state/bookings/queries/services/services'
import type {ProjectBundle} from '@/state/business/bundle'
import {useSession} from '@/state/session'
import {useSellerProductsQuery} from '@/state/shop/queries/products'

/**
 * What people can still book or buy although the business does so no more: its switch alone takes nothing off.
 */
export function useLeftOnOffer(projectId: string, {caps}: Pick<ProjectBundle, 'caps'>) {
  const did = useSession().currentAccount?.did ?? ''
  const asksServices = !caps.includes('services-booking')
  const asksProducts = !caps.includes('commerce')
  const services = useServicesQuery({projectId, enabled: asksServices}).data
  const products = useSellerProductsQuery(did, 'active', asksProducts, projectId).data
  return {
    'services-booking': asksServices && !!services?.some(({status}) => status === 'active'),
    commerce: asksProducts && !!products?.pages.some(page => page.products.length > 0),
  }
}
